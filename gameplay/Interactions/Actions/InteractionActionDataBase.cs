using Halvor;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>An action that a character does, or is about to. It lives as long as the interaction, and is never used again: what ends late may still write to it.</summary>
public class InteractionActionDataBase
{
    public EInteractionAction ActionType { get; set; }
    public InteractionActionBase ActionTypeCfg { get; set; } = null!;
    public InteractionActionConfigDataBase ActionConfigData { get; set; } = null!;
    public EInteractionActionState State { get; set; }

    /// <summary>In seconds of <see cref="Orvex.Util.ZTimeUtils.FrameTime"/>.</summary>
    public double StartTime { get; set; }

    /// <summary>When it has taken too long, likewise; 0 for never.</summary>
    public double MaxTime { get; set; }
}
