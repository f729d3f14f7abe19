/*
 * Moves one lamp from the state it had at Start to its target colour, intensity, range and
 * direction. Start notes the present state and the time; each Update turns the time passed into
 * progress from 0 to 1, which every property bends by its own curve. A MultiLight beside the lamp
 * is switched with its brightness and told of the change.
 */
namespace Halvor.Rendering;

partial class LightAnimEventMgr
{
    /// <summary>What one lamp becomes, and how it gets there. It stays so.</summary>
    [Serializable]
    public sealed class LightAniParam
    {
        /// <summary>Below that a lamp is out.</summary>
        const float Dark = 0.0125f;

        public float AniDuration = 1;
        public Color TargetColor;
        public KeyframeCurve CurveColor = KeyframeCurve.EaseInOut(0, 0, 1, 1);
        public float TargetIntensity;
        public KeyframeCurve CurveIntensity = KeyframeCurve.EaseInOut(0, 0, 1, 1);
        public float TargetRange;
        public KeyframeCurve CurveRange = KeyframeCurve.EaseInOut(0, 0, 1, 1);

        /// <summary>In degrees.</summary>
        public Vector3 TargetDir;
        public KeyframeCurve CurveDir = KeyframeCurve.EaseInOut(0, 0, 1, 1);

        /// <summary>
        /// Null until Start, so an Update before it changes nothing. One object holds the state of
        /// one lamp, and starting it for another drops the first.
        /// </summary>
        Light? light;
        MultiLight? lamp;
        (Color Color, float Intensity, float Range, Quaternion Turn) before;
        float startTime_;

        public bool IsEnd => AniDuration < Time.RealtimeSinceStartup - startTime_;

        internal void Start(Light light)
        {
            (this.light, lamp) = (light, light.GetComponent<MultiLight>());
            before = (light.Color, light.Intensity, light.Range, light.Transform.LocalRotation);
            startTime_ = Time.RealtimeSinceStartup;
        }

        /// <summary>
        /// After 0.5 of 2 seconds the progress is 0.25. A duration of 0 or less jumps to the target
        /// and avoids the division.
        /// </summary>
        internal void Update() => SetCurAniState(AniDuration <= 0 ? 1 : Mathf.Clamp01((Time.RealtimeSinceStartup - startTime_) / AniDuration));

        void SetCurAniState(float p)
        {
            if (light is not { } changed || !changed)
                return;
            changed.Color = Color.Lerp(before.Color, TargetColor, At(CurveColor));
            changed.Intensity = Mathf.Lerp(before.Intensity, TargetIntensity, At(CurveIntensity));
            changed.Range = Mathf.Lerp(before.Range, TargetRange, At(CurveRange));
            changed.Transform.LocalRotation = Quaternion.Lerp(before.Turn, Quaternion.Euler(TargetDir), At(CurveDir));
            if (lamp is not { } one || !one)
                return;
            // Judged by the intensity just set, so a lamp can go out before a fade to 0 is over.
            var isOn = changed.Intensity >= Dark;
            if (one.Enabled != isOn)
            {
                // One that comes on belongs to whoever looks after all lamps; one that went out would be left to the engine.
                one.Enabled = isOn;
                // Must follow the switch above, since MultiLight.OnDisable turns the Light on.
                // When isOn is true this leaves the Light as it is.
                changed.Enabled &= isOn;
            }
            // Needed even where nothing was switched, because colour, range or direction may have
            // changed.
            one.MarkDirty();

            // A curve without keys means even progress. The clamp stops a curve that overshoots at
            // the target, so 1.2 counts as 1.
            float At(KeyframeCurve curve) => Mathf.Clamp01(curve.Length > 0 ? curve.Evaluate(p) : p);
        }
    }
}
