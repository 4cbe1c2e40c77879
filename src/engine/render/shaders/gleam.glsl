// The column that a light draws on the water towards the eye. It begins below the light; waves cut it into strokes,
// which grow fewer until none is left.
// blend: alpha
// queue: 2465
// depth: read
// sides: both
// evenings: only
// keywords: _FOGOFF
// textures: _WaveMask _DLC1WaveMask _FoamMask
// include: placed water
BETWEEN vec4 colour;
BETWEEN vec3 place; // across from -1 to 1, from 0 below the light to 1 at its end, and metres from the eye
BETWEEN float ahead; // metres to the water
FACE float chance;   // the lamp's own, so that no two columns are alike

#ifdef VERTEX
uniform vec4 _Color;
uniform float _Width; // as the eye sees it, in metres for each metre away
uniform float _Reach; // in metres

// The sea's faces are others: light comes nearer, so that none of it sinks in. strength is that of the waves.
vec3 BeforeWater(vec3 position, float strength) {
    ahead = dot(position - cameraPosition, cameraAhead.xyz);
    return position + normalize(cameraPosition - position) * (0.2 + 0.7 * strength * HighestWave());
}

void main() {
    vec3 lamp = vec3(instanceRow0.w, instanceRow1.w, instanceRow2.w);
    vec2 way = cameraPosition.xz - lamp.xz;
    float height = max(lamp.y, 0.5), mirrored = height / (height + max(cameraPosition.y, 1.0)); // also in high waves
    float onward = vertexPosition.z + 0.5, metres = length(way);
    float end = min(min(mix(mirrored, 1.0, 0.6), 0.9) * metres, _Reach);
    float tall = max(cameraPosition.y, 1.0) * end / (metres * max(metres - end, 1.0)); // as the eye sees it
    vec2 middle = lamp.xz + way * (mix(-2.0, end, onward) / metres);
    float away = distance(middle, cameraPosition.xz);
    middle += normalize(vec2(way.y, -way.x)) * (vertexPosition.x * away * min(_Width, 0.5 * tall));
    float strength = Chart(middle).x;
    vec3 position = BeforeWater(vec3(middle.x, Swell(middle).x * strength, middle.y), strength);
    chance = fract(lamp.x * 0.37 + lamp.z * 0.23) * 20.0;
    colour = _Color;
    colour.a *= (1.0 - Fog(position)) * evening * (1.0 - 0.7 * smoothstep(0.25, 0.5, sunwards.y));
    place = vec3(vertexPosition.x * 2.0, onward, away);
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
uniform sampler2D _FoamMask;
uniform sampler2D sceneDepth;

// Whether a hull or a pile stands before the water.
bool IsHidden() {
    float solid = texelFetch(sceneDepth, ivec2(gl_FragCoord.xy), 0).r * 2.0 - 1.0;
    return (clipToWorld[2].w * solid + clipToWorld[3].w) * ahead > 1.0;
}

void main() {
    float left = 1.0 - place.y, aside = 1.0 - place.x * place.x;
    // Uneven strokes lie across the column, and a faint glow between them.
    vec2 stroke = vec2(place.x * 0.14 + chance, log2(place.z) * 3.4 + Turns() * 0.12);
    vec2 bend = sin(vec2(log2(place.z) * 30.0, place.x) + time);
    float fleck = texture(_FoamMask, stroke + 0.03 * bend).r;
    float glitter = clamp((aside * (0.35 + 0.45 * left) - 0.9 * fleck) * 6.0, 0.0, 1.0);
    float glow = 0.2 * aside * aside * left;
    float opacity = IsHidden() ? 0.0 : min(colour.a * left * (0.4 + left), 1.0) * min(place.y * 9.0, 1.0);
    shown = vec4(colour.rgb, opacity * max(glitter, glow));
}
#endif
