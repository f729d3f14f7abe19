using Orvex.ZGame.Rotate;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

public sealed class InteractionActionRotateConfigData : InteractionActionConfigDataBase
{
    /// <summary>Who uses the host turns.</summary>
    public bool IsCharRotate { get; set; }

    /// <summary>The host turns to him, and has time for him from now on.</summary>
    public bool IsObjRotate { get; set; }

    public ERotateType RotateType { get; set; }

    public EMoveType MoveType { get; set; } = EMoveType.MoveRotate;
}
