// One flat colour.
#pragma blend Solid

uniform vec4 _Color = vec4(1.0);

vec4 Shade() { return vec4(_Color.rgb, 1.0); }
