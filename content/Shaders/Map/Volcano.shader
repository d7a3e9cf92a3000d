// Plates of rock with lava between them, computed from the position on the ground.
#pragma blend Solid
#pragma include Shared/Light

uniform vec4 _Color = vec4(1.0);
uniform vec4 _LavaColor = vec4(1.0);
uniform float _PlateSize = 1.0;

vec2 Scatter(vec2 cell) {
    return fract(sin(vec2(dot(cell, vec2(127.1, 311.7)), dot(cell, vec2(269.5, 183.3)))) * 43758.5);
}

vec4 Shade() {
    // Each cell has a random point, and a plate is the area nearest to such a point.
    vec2 place = worldPosition.xz / _PlateSize;
    float nearest = 9.0, second = 9.0, tone = 0.0;
    for (int neighbour = 0; neighbour < 9; ++neighbour) {
        vec2 cell = floor(place) + vec2(neighbour % 3, neighbour / 3) - 1.0;
        vec2 seed = Scatter(cell);
        float away = distance(place, cell + 0.15 + 0.7 * seed);
        second = min(second, max(away, nearest));
        if (away < nearest) {
            nearest = away;
            tone = seed.x;
        }
    }
    float inwards = second - nearest;
    float pixel = fwidth(inwards);
    vec3 rock = _Color.rgb * (0.92 + 0.16 * tone) * Illumination();
    rock = mix(rock, _LavaColor.rgb * vec3(1.0, 0.55, 0.9), 0.45 * (1.0 - smoothstep(0.0, 0.22, inwards)));
    return vec4(mix(_LavaColor.rgb, rock, smoothstep(0.05 - pixel, 0.05 + pixel, inwards)), 1.0);
}
