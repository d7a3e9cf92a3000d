// A solid object that needs no light, in the colours of its vertices.
#pragma blend Solid

vec4 Shade() { return vec4(color.rgb, 1.0); }
