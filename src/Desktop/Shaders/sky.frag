in vec3 direction;
out vec4 seen;

uniform vec3 horizon;
uniform vec3 zenith;
uniform vec3 toSun;
uniform vec3 sun;

void main()
{
    vec3 towards = normalize(direction);
    float height = clamp(towards.y * 2.2, 0.0, 1.0);
    float nearSun = max(dot(towards, toSun), 0.0);
    nearSun *= nearSun;
    nearSun *= nearSun;
    seen = vec4(mix(horizon, zenith, height * (2.0 - height)) + sun * (nearSun * nearSun * 0.25), 1.0);
}
