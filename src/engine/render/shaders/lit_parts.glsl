// A shader says what a surface is like: vec3 SurfaceColour() and float Glow() of a corner.
FACE vec3 shadeLight;
FACE vec3 sunLight;
#ifdef LAMPS // Their light fades across a face.
FACE vec3 ownColour;
BETWEEN vec3 lampLight;
#endif
BETWEEN vec4 shadowPlace;
BETWEEN vec4 air; // the light of the haze before the surface; a: how much it leaves of the surface's own
#ifdef HAS_MainTex
BETWEEN vec2 uv;
#endif

#ifdef VERTEX
vec3 SurfaceColour();
float Glow();

// Against the light, what lies flat shines: decks, rails and roofs have a bright rim.
float Sheen(vec3 position, vec3 facing) {
    vec3 ray = normalize(position - cameraPosition);
    float against = max(dot(ray.xz, sunwards.xz), 0.0), mirrored = max(dot(reflect(ray, facing), sunwards), 0.0);
    return Square(Square(Square(mirrored))) * against * clamp(facing.y * 2.0, 0.0, 1.0) * (2.0 + 4.5 * nightfall);
}

// Below dark clouds what is near keeps its form by the light of the gap in them.
vec3 InStorm(vec3 light, vec3 facing, float away) {
    float upper = max(dot(facing, vec3(-0.5, 0.6, 0.62)), 0.0);
    float turned = max(dot(facing, clearing + vec3(0.0, 0.6, 0.0)), 0.0);
    vec3 added = light * (0.3 + 0.9 * upper) + vec3(0.05, 0.045, 0.04) + lowLight * (0.65 * turned * turned);
    return light + added * (Fade(15.0, 70.0, away) * darkClouds * (1.0 - 0.7 * nightfall));
}

#ifdef SWAYING
uniform float _Sway; // how far a light wind moves what grows there, in shares of its height

// Gusts run through a whole wood.
vec3 InWind(vec3 position, vec3 facing) {
    vec3 root = vec3(instanceRow0.w, instanceRow1.w, instanceRow2.w);
    float gust = sin(0.9 * time - 0.11 * dot(root, downwind));
    float flutter = sin(2.6 * time + root.x + 2.0 * root.z);
    float bent = (0.5 + 0.5 * gust + 0.25 * flutter) * (1.0 + 2.0 * roughness);
    return position + downwind * (_Sway * bent * (position.y - root.y));
}
#elif defined(WAVING)
// Cloth streams from the pole at its root, however that stands, and waves run along it.
vec3 InWind(vec3 position, inout vec3 facing) {
    vec3 root = vec3(instanceRow0.w, instanceRow1.w, instanceRow2.w), from = position - root;
    vec3 along = normalize(vec3(instanceRow0.x, instanceRow1.x, instanceRow2.x)), side = vec3(-along.z, 0.0, along.x);
    vec3 across = vec3(-downwind.z, 0.0, downwind.x);
    float away = dot(from, along);
    float phase = 3.0 * away - (5.0 + 3.0 * roughness) * time + root.x;
    float wave = 0.13 * away * sin(phase), slope = 0.13 * (sin(phase) + 3.0 * away * cos(phase));
    facing = vec3(0.0, facing.y, 0.0) + (across - 0.5 * slope * downwind) * dot(facing, side);
    return root + vec3(0.0, from.y, 0.0) + downwind * away + across * (dot(from, side) + wave);
}
#else
vec3 InWind(vec3 position, vec3 facing) { return position; }
#endif

void PlaceLit() {
    vec3 facing = PlacedNormal();
    vec3 position = InWind(PlacedPosition(), facing);
    vec3 colour = SurfaceColour();
    float away = distance(position, cameraPosition), mist = Fog(position);
    float inRain = darkClouds * smoothstep(40.0, 260.0, away); // far lands stand dark and grey there
    colour = mix(colour * colour, vec3(0.05, 0.06, 0.1), 0.85 * inRain * max(1.0 - 2.0 * Glow(), 0.0));
    // A low sun leaves one side of what it doesn't reach brighter than the other, so that its form shows.
    float side = dot(facing.xz, mat2(-0.6, -0.8, 0.8, -0.6) * TowardsLight().xz);
    shadeLight = mix(groundLight, skyLight, facing.y * 0.5 + 0.5) * (1.0 + 0.4 * side);
    shadeLight = InStorm(shadeLight, facing, away) + Glow();
    // The sun rises and sets a little south of east and west.
    float glowing = dot(facing, vec3(0.85 * glowSide * sunwards.x, 0.1, -0.4));
    vec3 glow = sideGlow * Square(max(glowing * 0.8 + 0.2, 0.0));
    float hard = 0.6 * max(glowSide, 0.0); // how much of it throws shadows
    shadeLight += glow * (1.0 - hard);
    shadeLight *= colour;
#ifdef LAMPS
    ownColour = colour;
    // On the ground no edge shows.
    lampLight = LampLight(position, mix(facing, vec3(0.0, 1.0, 0.0), smoothstep(0.2, 0.6, facing.y)));
    lampLight /= 1.0 + max(Brightest(lampLight) - 0.4, 0.0); // what stands near keeps its colours
#endif
    // By night the moon draws what it falls on clearly: most of all what turns right towards it.
    float turned = max(dot(facing, sunwards), 0.0);
    sunLight = colour * sunColour * (turned * mix(1.0, 2.5 * turned * turned, nightfall));
    // White walls, chalk and ice keep their faces: by day what is white throws back less, however it turns to the sun.
    float most = mix(0.6, 0.2, nightfall), white = smoothstep(0.8, 1.0, colour.g) * (1.0 - nightfall);
    vec3 aside = sunColour * (0.5 * white * (1.0 - turned));
    sunLight /= 1.0 + max(Brightest(shadeLight + sunLight + aside) - most, 0.0) * mix(0.7 + 0.4 * white, 3.0, nightfall);
    sunLight += sunColour * (colour + 0.15) * (Sheen(position, facing) * (1.0 - mist)) + colour * glow * hard;
    shadowPlace = ShadowPlace(position + facing * 0.08); // so that faces in grazing light don't shade themselves
    float haze = mist * (1.0 - shownFarLand);
    haze += (1.0 - haze) * haze * 4.0 * shownFarLand * exp2(-max(position.y, 0.0) * 0.12); // mist lies on the water
    haze += (1.0 - haze) * 0.2 * inRain;
    // Darker than before the sky.
    air = vec4(mix(fogColour, zenith, min(shownFarLand * 9.0 * (1.0 - haze), 0.75)) * haze, 1.0 - haze);
#ifdef HAS_MainTex
    uv = vertexUv;
#endif
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
#ifdef HAS_MainTex
uniform sampler2D picture;
#endif

void ShowLit(float opacity, float sunshine) {
    vec3 light = shadeLight + sunLight * sunshine;
#ifdef LAMPS
    light += ownColour * lampLight;
#endif
#ifdef HAS_MainTex
    vec4 texel = texture(picture, uv);
    light *= texel.rgb * texel.rgb;
    opacity *= texel.a;
#endif
    shown = vec4(sqrt(light * air.a + air.rgb), opacity);
}
#endif
