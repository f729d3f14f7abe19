namespace Inputix;

/// <summary>A device that the player holds in the hands.</summary>
public abstract class Controller(int id, string name)
{
    public int Id => id;
    public string Name => name;
    public virtual bool IsConnected => true;

    /// <summary>Some button is held.</summary>
    public abstract bool AnyButton();
}
