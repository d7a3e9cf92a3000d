// The main texture with transparency, multiplied by a colour.
#pragma tints Texture

uniform vec4 _Color = vec4(1.0);

vec4 Shade() { return Texel(uv) * color * Premultiply(_Color); }
