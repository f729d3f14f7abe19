namespace VeltEngine.UI.Immediate;

/// <summary>A component that draws windows by code. What is enabled later lies in front.</summary>
public abstract class GuiBehaviour : VeltBehaviour
{
    /// <summary>Runs for each input event and once a frame to paint, with the same calls each time.</summary>
    protected internal abstract void OnGui(Gui gui);

    private protected override void Switched(bool on)
    {
        if (on)
            GuiCanvas.Add(this);
        else
            GuiCanvas.Remove(this);
    }
}
