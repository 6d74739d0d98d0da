// One pass of a soft blur: the mean of the points in a line round each point, the nearest ones counting most.
precision mediump float;
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;

const int MOST = 64;

uniform vec2 pixelSize;      // the way from one sample to the next, as a share of the picture
uniform vec2 direction;
uniform float radius;        // samples on each side, with the one in the middle
uniform float weights[MOST];

void main() {
    vec4 sum = texture2D(u_texture, v_texCoord) * weights[0];
    for (int i = 1; i < MOST; ++i) {
        if (float(i) >= radius) break;
        vec2 away = direction * pixelSize * float(i);
        sum += (texture2D(u_texture, v_texCoord + away) + texture2D(u_texture, v_texCoord - away)) * weights[i];
    }
    gl_FragColor = sum * v_color;
}
