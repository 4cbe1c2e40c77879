// Known to all shaders. Positions are metres in the world; light is linear, and shown colours are its square root.
layout(std140) uniform Frame {
    mat4 worldToClip;
    mat4 clipToWorld;
    mat4 worldToShadow;
    vec4 cameraPosition; // w: seconds; see Turns
    vec4 cameraAhead;
    vec4 toRightEdge; // from the middle of the picture, one metre ahead of the camera
    vec4 toTopEdge;
    vec4 pixel; // its width and height in shares of the picture, and the picture's in pixels
    vec4 sunwards; // w: how dark shadows are
    vec4 sunColour; // w: how much of its disc clouds leave
    vec4 skyLight; // w: how far stars have come out
    vec4 groundLight; // w: how far people have lit their windows
    vec4 zenith; // of the sky; w: how much of it one cover of clouds hides
    vec4 fogColour;
    vec4 lowLight; // of the horizon on clouds; w: how dark they are, for then a band of it burns below them
    vec4 sideGlow; // of the horizon around a low sun, on what faces it; w: 1, or -1 when it has set
    vec4 fog; // density, height, how much is removed, how much of a far land still shows
    vec4 fogCentre;
    vec4 clearing; // towards the widest gap in dark clouds; w: how brightly waves mirror it
    vec4 downwind; // w: from 0 to 1 how rough it makes the sea
    vec4 rippleWays; // x of those of two trains, then z
    vec4 rippleLessening; // xy: from 0 to 1 how far each of them turns from the eye
    vec4 waves[4]; // direction as radians a metre, radians at the world's middle, height
    vec4 lampPlaces[8]; // w: 1 / range²
    vec4 lampColours[8];
    vec4 lampsOnWater[8]; // a: how much of it is of a beam
    vec4 lampDirections[8]; // w: cosine of half the cone, -1 for all around
    ivec4 lampCount; // y: of those that throw beams, which come first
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
float Turns() { return cameraPosition.w * 0.1591549; }

float Brightest(vec3 light) { return max(light.r, max(light.g, light.b)); }

// 1 up to the first value, 0 from the second.
float Fade(float whole, float gone, float value) { return 1.0 - smoothstep(whole, gone, value); }

// Shorter while sun and moon take turns at the horizon, so that no light leaps from one side to the other.
vec3 TowardsLight() { return sunwards.xyz * smoothstep(0.0, sideGlow.w < 0.0 ? 0.02 : 0.07, sunwards.y); }

// From 0 to 1 as it hides the clouds.
float ThickFog() { return smoothstep(0.007, 0.013, fog.x); }

float Fog(vec3 position) {
#ifdef _FOGOFF
    return 0.0;
#else
    float away = distance(position.xz, fogCentre.xz) * fog.x;
    float low = exp(-max(position.y, 0.0) / fog.y);
    return (1.0 - exp(-away * away)) * low * (1.0 - fog.z);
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
    float glow = Square(Square(max(dot(direction, sunwards.xyz), 0.0))) * low;
    vec3 light = mix(zenith.rgb, fogColour.rgb, low * low * low) + sunColour.rgb * (glow * 0.16);
    return mix(light, lowLight.rgb * (0.8 + 0.7 * Square(Clearing(direction))), LowLight(direction) * lowLight.a);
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
    vec2 fromMiddle = abs(place.xy - 0.5) * 2.0;
    return vec4(place, clamp(max(fromMiddle.x, fromMiddle.y) * 6.0 - 5.0, 1.0 - sunwards.w, 1.0));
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
