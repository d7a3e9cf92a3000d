// Stands in for all that is solid when only its depth is wanted: for BGFXSea.
#pragma blend Solid
#pragma replaces Opaque

vec4 Shade() { return vec4(1.0); }
