// The picture over a rim: wherever it has paint within u_radius, the outline shows through.
precision mediump float;
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
uniform vec4 u_outlineColor;
uniform float u_radius;

void main() {
    float near = 0.0;
    for (int i = 0; i < 12; ++i) {
        float angle = float(i) * 0.5235988;
        near = max(near, texture2D(u_texture, v_texCoord + u_radius * vec2(cos(angle), sin(angle))).a);
    }
    vec4 picture = texture2D(u_texture, v_texCoord);
    vec4 rim = vec4(u_outlineColor.rgb, 1.0) * (u_outlineColor.a * near * v_color.a);
    gl_FragColor = picture * v_color + rim * (1.0 - picture.a);
}
