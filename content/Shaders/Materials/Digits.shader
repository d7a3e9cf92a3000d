// Shows the number that DamShowController has set across the whole quad. The texture contains the characters in rows,
// starting at the top left. Black parts get the colour _Color, white parts stay white.

uniform float _x_cnt = 4.0;
uniform float _y_cnt = 3.0;
uniform vec4 _Color = vec4(1.0);
uniform float _Len = 1.0;
uniform float _v1 = 0.0;
uniform float _v2 = 0.0;
uniform float _v3 = 0.0;
uniform float _v4 = 0.0;
uniform float _v5 = 0.0;
uniform float _v6 = 0.0;
uniform float _v7 = 0.0;
uniform float _v8 = 0.0;

vec4 Shade() {
    float glyphs[8] = float[](_v1, _v2, _v3, _v4, _v5, _v6, _v7, _v8);
    vec2 place = vec2(uv.x * _Len, uv.y);
    float fromLeft = clamp(floor(place.x), 0.0, _Len - 1.0);
    float glyph = glyphs[clamp(int(_Len - fromLeft) - 1, 0, 7)];
    float row = floor((glyph + 0.5) / _x_cnt);
    vec2 cell = vec2(glyph - row * _x_cnt, _y_cnt - 1.0 - row);
    vec2 cells = vec2(_x_cnt, _y_cnt);
    vec2 at = (cell + place - vec2(fromLeft, 0.0)) / cells;
    vec4 sheet = textureGrad(_MainTex, at, dFdx(place) / cells, dFdy(place) / cells);
    return vec4(mix(_Color.rgb * sheet.a, vec3(sheet.a), sheet.r / max(sheet.a, 1e-4)), sheet.a) * color;
}
