// A sprite that is as dark as the hour, and fades with the night colour's alpha.

uniform vec4 _NightColor = vec4(1.0);

vec4 Shade() { return Texel(uv) * color * Premultiply(_NightColor); }
