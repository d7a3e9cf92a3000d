// Replaces the shaders of solid objects and draws them white: the mask of a model without its transparent and glowing
// parts.
#pragma replaces Opaque

vec4 Shade() { return vec4(1.0); }
