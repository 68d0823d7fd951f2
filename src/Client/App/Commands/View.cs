namespace GameHost;

/// <summary>A component that hears messages by name; see <see cref="Controller.RegisterViewCommand"/>.</summary>
public class View : Base
{
    public virtual void OnMessage(Message message) { }
}
