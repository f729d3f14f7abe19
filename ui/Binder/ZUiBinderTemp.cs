namespace Orvex.ZUi;

/// <summary>Marks an object that brings entries for binders.</summary>
public sealed class ZUiBinderTemp : VeltBehaviour
{
    public ZUIBinderConfig? Temp;
}
