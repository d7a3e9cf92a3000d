// A cloud. Near the ground it is drawn as a faint shadow. Fades out close to the camera.
#pragma include Shared/Shade

const vec4 kShadow = vec4(kShadeTint, 1.0) * 0.085;

vec4 Shade() {
    vec4 paint = mix(kShadow, vec4(0.93), smoothstep(1.8, 4.0, worldPosition.y));
    return paint * Texel(uv).a * color.a * smoothstep(6.0, 14.0, 1.0 / gl_FragCoord.w);
}
