using ZPhysx;

namespace Orvex.Physx.Character;

struct SweepResult
{
    /// <summary>How far the shape may go.</summary>
    public float safeDistance;

    /// <summary>Something is in the way; the record below may also name what lies just behind it.</summary>
    public bool hasHit;

    public RaycastHit hit;
    public bool startedWithOverlap;
}
