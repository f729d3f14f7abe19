partial class ZFx2RTMono
{
    /// <summary>
    /// Fx may be null: RenderExcute then adds no renderers for the entry.
    /// </summary>
    [Serializable]
    public sealed class FxMonoData
    {
        public Scenode? Fx;
        public Vector3 Position, EulerAngle;
    }
}
