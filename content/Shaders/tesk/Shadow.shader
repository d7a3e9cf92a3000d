// For the camera of a `TeskShadow`: the outlines of what it sees, as alpha.
#pragma replaces Opaque Transparent

vec4 Shade() { return vec4(PASS == Opaque ? 1.0 : Texel(uv).a * color.a); }
