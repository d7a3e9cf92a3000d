// For the camera of a `TeskShadow`: writes the outlines of the visible objects to alpha.
#pragma replaces Opaque Transparent

vec4 Shade() { return vec4(PASS == Opaque ? 1.0 : Texel(uv).a * color.a); }
