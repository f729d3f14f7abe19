/*
 * Forwards Value to SceneAreaId, so both names share one field.
 */
namespace Orvex.ZGame;

public partial struct AttrSceneAreaComponent
{
    public int Value
    {
        readonly get => SceneAreaId;
        set => SceneAreaId = value;
    }
}
