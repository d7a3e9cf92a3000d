// A sprite that is darkened by the night colour and fades with its alpha. Casts its outline as a shadow.
#pragma tag DisplayShadow Cutout

uniform vec4 _NightColor = vec4(1.0);

vec4 Shade() { return Texel(uv) * color * Premultiply(_NightColor); }
