// The main texture, repeated in both directions and multiplied by a colour. For UVAnimation.

uniform vec4 _TintColor = vec4(1.0);

vec4 Shade() { return textureGrad(_MainTex, fract(uv), dFdx(uv), dFdy(uv)) * color * Premultiply(_TintColor); }
