// Replaces the shaders of all solid objects when BGFXSea needs only their depth.
#pragma blend Solid
#pragma replaces Opaque

vec4 Shade() { return vec4(1.0); }
