namespace Orvex.Utility;

partial class ZMathExtension
{
    /// <summary>A vector that may not have been set yet.</summary>
    public struct ZVector3(Vector3 value)
    {
        public bool IsNotDefault = true;
        public Vector3 Value = value;

        public void SetValue(Vector3 v) => this = new(v);

        public void Reset() => this = default;
    }
}
