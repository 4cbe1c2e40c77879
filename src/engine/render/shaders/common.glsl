// Known to all shaders. Positions are metres in the world; light is linear, and shown colours are its square root.
// Where the processor draws, each of these takes a point as long as some twenty sums: what many points need is better
// handed on from corners, as flat values.
layout(std140) uniform Frame {
    mat4 worldToClip;
    mat4 clipToWorld;
    mat4 worldToShadow;
    vec3 cameraPosition;
    float time; // seconds; see Turns
    vec4 cameraAhead;
    vec4 toRightEdge; // from the middle of the picture, one metre ahead of the camera
    vec4 toTopEdge;
    vec4 pixel; // its width and height in shares of the picture, and the picture's in pixels

    vec3 sunwards; // or towards the moon, when it has set
    float shadows; // how dark they are
    vec3 sunColour;
    float seenDisc; // what clouds leave of it
    vec3 skyLight;
    float nightfall; // as stars come out
    vec3 groundLight;
    float evening; // as people light their windows
    vec3 zenith;
    float cloudCover; // of the sky right above
    vec3 lowLight; // of the horizon on clouds
    float darkClouds; // below which a band of it burns
    vec3 sideGlow; // of the horizon around a low sun, on what faces it
    float glowSide; // 1 for the sun, -1 for the moon, less behind clouds
    vec3 clearing; // towards the widest gap in dark clouds
    float mirroredClearing;

    vec3 fogColour;
    float fogDensity;
    vec3 fogCentre;
    float fogHeight;
    vec3 downwind;
    float roughness; // which wind gives the sea
    float fogRemoved;
    float shownFarLand; // what haze leaves of it
    vec2 rippleLessening; // how far each of two trains turns from the eye
    vec4 rippleWays; // x of those trains, then z
    vec4 waves[4]; // direction as radians a metre, radians at the world's middle, height
    vec4 lampPlaces[8]; // w: 1 / range²
    vec4 lampColours[8];
    vec4 lampsOnWater[8]; // a: how much of it is of a beam
    vec4 lampDirections[8]; // w: cosine of half the cone, -1 for all around
    ivec2 lampCount; // y: of those that throw beams, which come first
    vec2 shadowMiddle; // of the area that shows shadows, in their map
};

#ifdef VERTEX
#define BETWEEN out
#else
#define BETWEEN in
out vec4 shown;
#endif

// Faces that are lit as a whole take what their last corner says.
#ifdef FACETED
#define FACE flat BETWEEN
#else
#define FACE BETWEEN
#endif

float Square(float value) { return value * value; }

// Time starts anew after 100 of them: nothing leaps then that goes on by whole hundredths of a turn, or of a radian a
// second.
float Turns() { return time * 0.1591549; }

float Brightest(vec3 light) { return max(light.r, max(light.g, light.b)); }

// 1 up to the first value, 0 from the second.
float Fade(float whole, float gone, float value) {
    float share = clamp((gone - value) * (1.0 / (gone - whole)), 0.0, 1.0); // unlike smoothstep, by no division
    return share * share * (3.0 - 2.0 * share);
}

// Shorter while sun and moon take turns at the horizon, so that no light leaps from one side to the other.
vec3 TowardsLight() { return sunwards * smoothstep(0.0, glowSide < 0.0 ? 0.02 : 0.07, sunwards.y); }

// From 0 to 1 as it hides the clouds.
float ThickFog() { return smoothstep(0.007, 0.013, fogDensity); }

float Fog(vec3 position) {
#ifdef _FOGOFF
    return 0.0;
#else
    float away = distance(position.xz, fogCentre.xz) * fogDensity;
    float low = exp(-max(position.y, 0.0) / fogHeight);
    return (1.0 - exp(-away * away)) * low * (1.0 - fogRemoved);
#endif
}

// From 0 to 1 where dark clouds let the horizon be seen.
float Clearing(vec3 direction) { return smoothstep(0.84, 0.995, dot(direction.xz, clearing.xz)); }

// It burns there. The horizon itself lies in haze.
float LowLight(vec3 direction) {
    float open = Clearing(direction);
    float band = smoothstep(-0.03, 0.045, direction.y) * Fade(0.02, 0.14 + 0.12 * open, direction.y);
    return band * (0.12 + 0.88 * open);
}

// The sky without what stands in it.
vec3 SkyLight(vec3 direction) {
    float low = 1.0 - clamp(direction.y, 0.0, 1.0);
    float glow = Square(Square(max(dot(direction, sunwards), 0.0))) * low;
    vec3 light = mix(zenith, fogColour, low * low * low) + sunColour * (glow * 0.16);
    return mix(light, lowLight * (0.8 + 0.7 * Square(Clearing(direction))), LowLight(direction) * darkClouds);
}

vec3 LampLight(vec3 position, vec3 facing) {
    vec3 light = vec3(0.0);
#ifdef LAMPS // Even without any, the loop would take its time.
    for (int lamp = 0; lamp < lampCount.x; ++lamp) {
        vec3 towards = lampPlaces[lamp].xyz - position;
        float near = max(1.0 - dot(towards, towards) * lampPlaces[lamp].w, 0.0);
        towards = normalize(towards);
        float cone = clamp((dot(lampDirections[lamp].xyz, -towards) - lampDirections[lamp].w) * 5.0, 0.0, 1.0);
        light += lampColours[lamp].rgb * (near * near * cone * cone * (dot(facing, towards) * 0.5 + 0.5));
    }
#endif
    return light;
}

// Where a place lies in the shadow map, and from 0 to 1 how far its edge is behind.
vec4 ShadowPlace(vec3 position) {
    vec3 place = (worldToShadow * vec4(position, 1.0)).xyz;
    vec2 fromMiddle = abs(place.xy - shadowMiddle);
    return vec4(place, clamp(max(fromMiddle.x, fromMiddle.y) * 12.8 - 5.0, 1.0 - shadows, 1.0));
}

#ifdef FRAGMENT
uniform highp sampler2DShadow shadowMap;

// How much of the sun arrives there, with soft edges. Points are worked out two by two: these four look at places
// around their own and share what they find.
float Sunshine(vec4 shadowPlace) {
#ifdef SUNLIT
    return 1.0;
#else
    vec2 side = vec2(ivec2(gl_FragCoord.xy) & 1) - 0.5;
    vec2 aside = (side + vec2(0.5, -0.5) * side.yx) / float(textureSize(shadowMap, 0).x);
    float shine = texture(shadowMap, shadowPlace.xyz + vec3(aside, 0.0));
    shine -= side.x * dFdx(shine);
    shine -= side.y * dFdy(shine);
    return max(shine, shadowPlace.w);
#endif
}

// The same for what is close to the eye, which would see the blocks of four.
float SmoothSunshine(vec4 shadowPlace) {
#ifdef SUNLIT
    return 1.0;
#else
    vec2 aside = vec2(1.2, 0.4) / float(textureSize(shadowMap, 0).x), across = vec2(-aside.y, aside.x);
    float shine = texture(shadowMap, shadowPlace.xyz + vec3(aside, 0.0));
    shine += texture(shadowMap, shadowPlace.xyz - vec3(aside, 0.0));
    shine += texture(shadowMap, shadowPlace.xyz + vec3(across, 0.0));
    shine += texture(shadowMap, shadowPlace.xyz - vec3(across, 0.0));
    return max(shine * 0.25, shadowPlace.w);
#endif
}
#endif
