namespace Orvex.ZGame.Timeline;

[Serializable]
public sealed class ExtraBindingEditorData
{
    /// <summary>Of an actor, of the template of an effect, or of a clip.</summary>
    public string? Name;

    public bool IsFold, IsEdit;
}
