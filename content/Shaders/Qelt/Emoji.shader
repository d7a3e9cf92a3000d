// Small pictures in texts. The texture is a grid with _CellAmount columns. The frames of an animated picture are the
// cells of its row.
#pragma keywords EMOJI_ANIMATION

uniform float _CellAmount = 1.0;
uniform float _Speed = 0.0;  // frames per second

vec4 Shade() {
    vec2 at = uv;
#ifdef EMOJI_ANIMATION
    float cells = max(_CellAmount, 1.0);
    at.x += mod(floor(time * _Speed), cells) / cells;
#endif
    return Texel(at) * color;
}
