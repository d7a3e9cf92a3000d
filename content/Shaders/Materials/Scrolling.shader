// The main texture without end in both directions, tinted: for UVAnimation.

uniform vec4 _TintColor = vec4(1.0);

vec4 Shade() { return textureGrad(_MainTex, fract(uv), dFdx(uv), dFdy(uv)) * color * Premultiply(_TintColor); }
