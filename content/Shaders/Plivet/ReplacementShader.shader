// Stands in for the shaders of solid things and paints them white: the mask of a model, without its glass and glow.
#pragma replaces Opaque

vec4 Shade() { return vec4(1.0); }
