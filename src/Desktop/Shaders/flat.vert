layout(location = 0) in vec3 corner;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 paint;

uniform mat4 toClip;

out vec4 colour;
out vec2 pictureAt;

void main()
{
    gl_Position = toClip * vec4(corner, 1.0);
    colour = paint;
    pictureAt = uv;
}
