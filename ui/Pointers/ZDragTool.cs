namespace Orvex.ZUi;

/// <summary>Reckons how a handle at the corner of a thing scales and turns it. A drag starts with <see cref="ClearAll"/>.</summary>
public sealed class ZDragTool : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZDragTool";
    public const string SHORT_NAME = "DragTool";

    const float Unset = 9.9999994e-11f, Shortest = 0.00001f;

    bool initDirty_;

    /// <summary>Where the handle was at first, and where it is now, from the middle of the thing.</summary>
    Vector2 lastDir, offset;

    /// <summary>Half the diagonal at scale 1.</summary>
    float itemLength;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init() => initDirty_ = true;

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
    }

    public void ClearAll() => (lastDir, offset, itemLength) = (default, default, 0);

    /// <summary>The first offset, from two places on the screen; the first of them counts from its middle.</summary>
    public void UnOriDir(float posX, float posY, float oriPosX, float oriPosY)
    {
        if (offset.SquaredLength < Unset)
            offset = new(oriPosX - (posX - Screen.Width / 2f), oriPosY - (posY - Screen.Height / 2f));
    }

    /// <param name="maxScale">None when it is not positive. The answer may exceed it once, the next starts from there.</param>
    public float ComputeScale(float delatX, float delatY, float sizeX, float sizeY, float defineScale, float maxScale = -1)
    {
        Move(delatX, delatY);
        if (itemLength == 0)
            itemLength = new Vector2(sizeX / 2, sizeY / 2).Length / defineScale;
        var length = offset.Length;
        var scale = length / itemLength;
        if (maxScale > 0 && scale >= maxScale)
            offset = length <= Shortest ? default : offset / length * (itemLength * maxScale);
        return scale;
    }

    /// <summary>The new size, between half and twice the original width and with the present proportions.</summary>
    public Vector2 GetNewDelta(float sizeDeltax, float sizeDeltay, float orignSizex, float deltax)
    {
        var width = Math.Clamp(sizeDeltax + deltax, orignSizex * 0.5f, orignSizex * 2);
        return new(width, width / sizeDeltax * sizeDeltay);
    }

    public Vector2 ComputeScaleXY(float delatX, float delatY, float sizeX, float sizeY)
    {
        Move(delatX, delatY);
        return new(offset.X / sizeX * 2, offset.Y / sizeY * 2);
    }

    /// <summary>How far the handle has turned, in degrees.</summary>
    public Vector3 ComputeRotate() => new(0, 0, Mathf.Repeat(Vector2.SignedAngle(lastDir, offset), 360));

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    void Move(float x, float y)
    {
        offset -= new Vector2(x, y);
        if (lastDir.SquaredLength < Unset)
            lastDir = offset;
    }
}
