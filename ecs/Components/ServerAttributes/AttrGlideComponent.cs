/*
 * Opens three glide values by index: 0 is VelocityH, 1 is VelocityV and 2 is RotAngle. Unlike the
 * direction component, it doesn't throw on other indexes.
 */
namespace Orvex.ZGame;

public partial struct AttrGlideComponent
{
    /// <summary>Other indexes read 0 and ignore what is written.</summary>
    public float this[int index]
    {
        readonly get => index switch { 0 => VelocityH, 1 => VelocityV, 2 => RotAngle, _ => 0 };
        set
        {
            switch (index)
            {
                case 0: VelocityH = value; break;
                case 1: VelocityV = value; break;
                case 2: RotAngle = value; break;
            }
        }
    }
}
