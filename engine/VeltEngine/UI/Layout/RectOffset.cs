namespace VeltEngine.UI;

/// <summary>Room to leave at the four sides.</summary>
[Serializable]
public sealed class RectOffset
{
    public int Left, Right, Top, Bottom;
}
