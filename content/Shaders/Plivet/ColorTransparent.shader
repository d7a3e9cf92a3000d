// A transparent colour.

uniform vec4 _Color = vec4(1.0);

vec4 Shade() { return Premultiply(_Color); }
