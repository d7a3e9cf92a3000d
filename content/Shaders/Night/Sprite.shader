// A sprite that is as dark as the hour, and fades with the night colour's alpha. It casts its outline as a shadow.
#pragma tag DisplayShadow Cutout

uniform vec4 _NightColor = vec4(1.0);

vec4 Shade() { return Texel(uv) * color * Premultiply(_NightColor); }
