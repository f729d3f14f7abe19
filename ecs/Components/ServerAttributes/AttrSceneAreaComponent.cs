namespace Orvex.ZGame;

public struct AttrSceneAreaComponent : IAttrComponent<int>
{
    public int SceneAreaId;

    public int Value
    {
        readonly get => SceneAreaId;
        set => SceneAreaId = value;
    }
}
