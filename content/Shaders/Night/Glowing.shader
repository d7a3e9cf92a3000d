// A solid that shines by itself, in its vertices' colours.
#pragma blend Solid

vec4 Shade() { return vec4(color.rgb, 1.0); }
