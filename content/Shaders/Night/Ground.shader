// Flat ground in the colours of its vertices, darkened by the night colour. Receives shadows.
#pragma blend Solid
#pragma keywords SHADOW_ON PCF_ON
#pragma include Shared/Shade

uniform vec4 _NightColor = vec4(1.0);

vec4 Shade() { return vec4(Shaded((Texel(uv) * color * _NightColor).rgb, ShadeAt(worldPosition, vec3(0.0))), 1.0); }
