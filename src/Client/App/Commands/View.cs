namespace GameHost;

/// <summary>A component that receives messages by name; see <see cref="Controller.RegisterViewCommand"/>.</summary>
public class View : Base
{
    public virtual void OnMessage(Message message) { }
}
