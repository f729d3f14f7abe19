namespace Orvex.ZUi;

/// <summary>A resource that a view knows by its address.</summary>
[Serializable]
public sealed class GoItem
{
    /// <summary>Only for authoring: set in a finished view, it would load the resource with the view.</summary>
    public VeltObject? Obj;
    public string Path = "";
}
