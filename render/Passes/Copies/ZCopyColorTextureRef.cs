namespace Halvor.Rendering;

/// <summary>Belongs to things that need a copy of the finished picture, for as long as they are there.</summary>
public sealed class ZCopyColorTextureRef : VeltBehaviour
{
    static int refCount_;

    public bool EnableOnMobile;
    bool isRef_;

    public static bool HasReference => refCount_ > 0;

    public static void retain() => refCount_++;

    public static void release()
    {
        if (--refCount_ >= 0)
            return;
        ZDebug.LogError($"refCount error, value={refCount_}");
        refCount_ = 0;
    }

    protected override void OnEnable()
    {
        if (isRef_ || !EnableOnMobile)
            return;
        isRef_ = true;
        retain();
    }

    protected override void OnDisable()
    {
        if (!isRef_)
            return;
        isRef_ = false;
        release();
    }
}
