// One heavy cover of clouds, lit from below its far edge, where rain falls before the horizon.
// include: placed ceiling_place
BETWEEN vec2 uv;
BETWEEN vec3 openLight;   // of the horizon
BETWEEN vec3 cloudLight;  // from all sides
BETWEEN vec4 caughtLight; // on what turns to the horizon; a: how much of the horizon rain hides

#ifdef VERTEX
uniform float _CloudDarkness;

// By night they are blue, and dark ones are darkest overhead.
vec3 LightFromAllSides(float rise) {
    vec3 light = skyLight * 2.7 + sunColour * 0.8;
    light *= mix(vec3(0.6, 0.95, 1.45), vec3(1.0), smoothstep(0.05, 0.3, skyLight.b));
    light *= mix(vec3(1.0), vec3(0.3, 0.36, 0.46), _CloudDarkness);
    return light * (1.0 - 0.55 * darkClouds * smoothstep(0.05, 0.35, rise));
}

// A corner's uv is its bearing and its rise, in radians; the first of the instance how far clouds have drifted.
void main() {
    gl_Position = (worldToClip * vec4(vertexPosition, 0.0)).xyww;
    float bearing = vertexUv.x, rise = vertexUv.y, dark = darkClouds;
    float towardsGap = dot(vec2(sin(bearing), cos(bearing)), clearing.xz), open = smoothstep(0.72, 1.0, towardsGap);
    float arch = 0.04 * dark * open * open * Fade(0.1, 0.8, rise); // over the gap
    float drift = 2.0 * instanceRow0.x; // quicker than those of fine weather, and round again when they are
    uv = vec2((bearing - drift) / pictureWidth, clamp(HeightInPicture(rise - arch), 0.01, 0.99));
    float blaze = Brightest(lowLight) * dark * Square(Square(open * open * open)) * smoothstep(0.0, 0.07, rise);
    openLight = SkyLight(vertexPosition) + vec3(0.5, 0.6, 0.4) * blaze;
    cloudLight = LightFromAllSides(rise);
    float near = 0.08 + 0.7 * Square(Square(0.5 + 0.5 * towardsGap)), low = 0.12 + 0.88 * Square(Fade(0.0, 0.45, rise));
    openLight = max(openLight, cloudLight * 0.4); // by night a dark gap would look like far mountains
    caughtLight = vec4(lowLight * near * low, (1.0 - 0.25 * open) * smoothstep(-0.05, 0.04, rise)) * dark;
}
#else
uniform sampler2D picture;

void main() {
    vec4 form = texture(picture, uv);
    vec3 cloud = cloudLight * form.g * form.g + caughtLight.rgb * form.r * form.r;
    vec3 below = mix(openLight, cloudLight * 0.4, form.b * caughtLight.a);
    float opacity = clamp(cloudCover * 3.4 - 1.6 * form.g, 0.0, 1.0); // it comes in where it is thick
    shown = vec4(sqrt(mix(below, cloud, form.a)), opacity);
}
#endif
