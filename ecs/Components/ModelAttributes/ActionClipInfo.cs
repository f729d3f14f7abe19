/*
 * Pools the settings of one action clip. Rent takes an instance from the static pool, Clone copies
 * one into a newly rented instance, and Return or Recycle hands it back.
 */
using DAraz.Interface;
using DAraz.Pool;

namespace Orvex.ZGame;

public sealed partial class ActionClipInfo : IObjPooled, ICloneable<ActionClipInfo>
{
    static readonly ZObjectPool<ActionClipInfo> pool_ = new(() => new ActionClipInfo(), 0, 0);

    ActionClipInfo() { }

    public static ActionClipInfo Rent() => pool_.Rent();

    public static void Return(ref ActionClipInfo? info) => pool_.Return(ref info);

    public ActionClipInfo Clone()
    {
        var clone = Rent();
        clone.Set(Name, Length, IsLoop, Blendable, IKType, CameraEnter, CameraLoop, IsUpper);
        return clone;
    }

    /// <summary>
    /// Assigns all eight values together for Clone and OnRecycle, so a field left out here is
    /// neither copied nor cleared.
    /// </summary>
    void Set(string? name, float length, bool isLoop, bool blendable, int ikType, int cameraEnter, int cameraLoop, bool isUpper) =>
        (Name, Length, IsLoop, Blendable, IKType, CameraEnter, CameraLoop, IsUpper) =
        (name, length, isLoop, blendable, ikType, cameraEnter, cameraLoop, isUpper);

    public void OnRent() { }

    /// <summary>
    /// Blanks the fields so the next renter meets no old values.
    /// </summary>
    public void OnRecycle() => Set(null, 0, false, false, 0, 0, 0, false);

    public void Recycle() => pool_.Recycle(this);
}
