in vec4 colour;
in vec2 pictureAt;
out vec4 seen;

uniform sampler2D picture;

void main()
{
    seen = colour * texture(picture, pictureAt);
}
