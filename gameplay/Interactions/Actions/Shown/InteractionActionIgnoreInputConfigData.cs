namespace Orvex.ZGame.Interaction.Action;

public sealed class InteractionActionIgnoreInputConfigData : InteractionActionConfigDataBase
{
    /// <summary>A bit for each <see cref="EInputMask"/>.</summary>
    public ulong InputMask { get; set; }

    public bool IsIgnore { get; set; }
}
