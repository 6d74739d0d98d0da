// A captured screen as a quiet backdrop: soft, and in shades of grey.
precision mediump float;
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;

const float REACH = 0.02;  // of the picture, on each side

void main() {
    vec4 sum = vec4(0.0);
    float weights = 0.0;
    for (int row = -4; row <= 4; ++row) {
        for (int column = -4; column <= 4; ++column) {
            vec2 away = vec2(float(column), float(row)) / 4.0;
            float weight = exp(-2.0 * dot(away, away));
            sum += texture2D(u_texture, v_texCoord + away * REACH) * weight;
            weights += weight;
        }
    }
    vec4 soft = sum / weights;
    float brightness = dot(soft.rgb, vec3(0.299, 0.587, 0.114));
    gl_FragColor = vec4(vec3(brightness), soft.a) * v_color;
}
