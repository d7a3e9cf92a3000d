// For `#pragma include`, in shaders that read a depth texture of the current camera.

#ifndef VERTEX
// Returns the world position that the texture contains for this pixel.
vec3 PlaceBehind(sampler2D depths) {
    vec2 onScreen = gl_FragCoord.xy / targetSize;
    vec4 place = clipToWorld * vec4(2.0 * vec3(onScreen, texture(depths, onScreen).r) - 1.0, 1.0);
    return place.xyz / place.w;
}
#endif
