using Engine;
using ResManager;

namespace GameHost;

/// <summary>Lets scripts change the image of a sprite renderer. Sprites that do not exist are ignored.</summary>
public sealed class SlgSpriteBehaviour : Component
{
    public void ChangeSprite(string spritePath) => ChangeSprite(ResourceLoad.LoadResourceWithBinding<Sprite>(Owner, spritePath));

    public void ChangeSprite(Sprite? sprite)
    {
        if (sprite is not null)
            Owner.Get<SpriteRenderer>()?.Sprite = sprite;
    }
}
