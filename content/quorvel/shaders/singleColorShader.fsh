// Only the outline of the picture counts.
precision mediump float;
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;

void main() {
    gl_FragColor = v_color * texture2D(u_texture, v_texCoord).a;
}
