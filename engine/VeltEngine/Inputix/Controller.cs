namespace Inputix;

/// <summary>A device that the player holds in the hands.</summary>
public abstract class Controller(ControllerIdentifier identifier)
{
    public ControllerIdentifier Identifier => identifier;
    public int Id => identifier.Id;
    public string Name => identifier.Hardware;
    public ControllerKind Kind => identifier.Kind;
    public virtual bool IsConnected => true;

    /// <summary>Some button is held.</summary>
    public abstract bool AnyButton();
}
