// For the projector of a `TeskShadow`: _Color where the main texture has an outline, fading towards the far end of the
// box.
#pragma blend Multiply

uniform mat4 _WorldToProjector;
uniform vec4 _Color = vec4(0.0, 0.0, 0.0, 1.0);

vec4 Shade() {
    vec3 inBox = (_WorldToProjector * vec4(worldPosition, 1.0)).xyz;
    bool facesAway = (_WorldToProjector * vec4(normal, 0.0)).z > 0.0;
    if (facesAway || inBox != clamp(inBox, 0.0, 1.0)) discard;
    return Premultiply(_Color) * textureLod(_MainTex, inBox.xy, 0.0).a * (1.0 - smoothstep(0.8, 1.0, inBox.z));
}
