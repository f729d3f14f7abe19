/*
 * Pairs a transform with the weight by which CamrigTargetGroup averages it.
 */
namespace VeltEngine.Camrig;

[Serializable]
public struct Target
{
    public Transform? target;
    public float weight, radius;
}
