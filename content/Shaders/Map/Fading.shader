// A sprite that a LODFade lets vanish as the camera climbs.

uniform float _FadeAlpha = 1.0;

vec4 Shade() { return Texel(uv) * color * _FadeAlpha; }
