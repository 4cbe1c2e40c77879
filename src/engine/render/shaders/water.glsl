#ifdef VERTEX
#ifdef HAS_WaveMask
uniform sampler2D _WaveMask;
uniform float _WorldSize;
#endif
#ifdef HAS_DLC1WaveMask
uniform sampler2D _DLC1WaveMask;
uniform vec4 _DLC1BiomeCenter;
uniform float _DLC1BiomeScale;
#endif

// How strong waves are, from 0 where something shelters the water to 1 on the open sea, and how deep it is.
vec2 Chart(vec2 place) {
    vec4 chart = vec4(0.0, 0.0, 0.0, 1.0);
#ifdef HAS_WaveMask
    chart = textureLod(_WaveMask, place / max(_WorldSize, 1.0) + 0.5, 0.0);
#endif
#ifdef HAS_DLC1WaveMask
    vec2 region = (place - _DLC1BiomeCenter.xz) / max(_DLC1BiomeScale, 1.0) + 0.5;
    chart = min(chart, textureLod(_DLC1WaveMask, region, 0.0));
#endif
    return vec2(clamp(chart.a * wavesByOpacity, 0.0, 1.0), chart.g * deepestWater);
}

float HighestWave() { return waves[0].w + waves[1].w + waves[2].w + waves[3].w + 0.001; }

// How near to that a height is.
float Crest(float height) { return height / HighestWave(); }

// Height, and slope along x and z.
vec3 Swell(vec2 place) {
    vec3 swell = vec3(0.0);
    for (int index = 0; index < 4; ++index) {
        float phase = dot(place, waves[index].xy) + waves[index].z;
        swell += waves[index].w * vec3(sin(phase), cos(phase) * waves[index].xy);
    }
    return swell;
}

float SurfaceAt(vec2 place) { return Swell(place).x * Chart(place).x; }
#endif
