// A sprite of a model that fades in or out with the camera's height.

uniform float _Alpha = 1.0;

vec4 Shade() { return Texel(uv) * color * _Alpha; }
