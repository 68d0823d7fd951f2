using Engine;
using ResManager;

namespace GameHost;

/// <summary>Lets the scripts change the picture of a sprite. One that does not exist changes nothing.</summary>
public sealed class SlgSpriteBehaviour : Component
{
    public void ChangeSprite(string spritePath) => ChangeSprite(ResourceLoad.LoadResourceWithBinding<Sprite>(Owner, spritePath));

    public void ChangeSprite(Sprite? sprite)
    {
        if (sprite is not null)
            Owner.Get<SpriteRenderer>()?.Sprite = sprite;
    }
}
