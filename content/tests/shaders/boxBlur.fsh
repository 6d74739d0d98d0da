// The mean of a square of samples round each point, "sampleNum" of them in a row.
precision mediump float;
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
uniform float texelWidthOffset;
uniform float texelHeightOffset;
uniform float sampleNum;

const int MOST = 16;

void main() {
    float count = clamp(floor(sampleNum), 1.0, float(MOST));
    vec2 gap = vec2(texelWidthOffset, texelHeightOffset) * 2.0;
    vec4 sum = vec4(0.0);
    for (int row = 0; row < MOST; ++row) {
        if (float(row) >= count) break;
        for (int column = 0; column < MOST; ++column) {
            if (float(column) >= count) break;
            sum += texture2D(u_texture, v_texCoord + (vec2(float(column), float(row)) - (count - 1.0) / 2.0) * gap);
        }
    }
    gl_FragColor = sum / (count * count) * v_color;
}
