namespace Orvex.ZGame;

/// <summary>A slider.</summary>
[Serializable]
public sealed class ModifyDataGroupItem
{
    public string name = "";

    /// <summary>How many bones it moves.</summary>
    public int modifys;
    public float value = 0.5f;
}
