namespace Orvex.ZUi;

/// <summary>What one part of a view has in its styles.</summary>
[Serializable]
public class UIStyleElementBase
{
    [UIStyleable] public Component? StyleComp;

    /// <exception cref="InvalidCastException">The part has no styles.</exception>
    public IUIStyleable? StyleElem => StyleComp ? (IUIStyleable)(object)StyleComp! : null;
}
