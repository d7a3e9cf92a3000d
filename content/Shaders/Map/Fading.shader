// A sprite that a LODFade fades out when the camera rises.

uniform float _FadeAlpha = 1.0;

vec4 Shade() { return Texel(uv) * color * _FadeAlpha; }
