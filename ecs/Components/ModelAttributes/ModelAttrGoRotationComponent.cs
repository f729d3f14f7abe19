/*
 * Keeps the model's rotation beside configured X and Z angles and their switch.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrGoRotationComponent
{
    public Quaternion Value;
    public bool UseConfigRotXZ;
    public float ConfigRotX;
    public float ConfigRotZ;
}
