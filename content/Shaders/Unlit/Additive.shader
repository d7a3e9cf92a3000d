// Adds light to the background, for glows and sparks.
#pragma blend Additive

uniform vec4 _Color = vec4(1.0);

vec4 Shade() { return Texel(uv) * color * Premultiply(_Color); }
