// A matt surface in the directional light.
#pragma blend Solid
#pragma lit

uniform vec4 _Color = vec4(1.0);

vec4 Shade() { return vec4((Texel(uv) * color * _Color).rgb, 1.0); }
