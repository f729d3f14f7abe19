#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public sealed class Animator : Behaviour
{
    public HumanMap? Human { get; set; }
    public bool IsHuman => throw null!;
    public AnimatorCullingMode CullingMode { get; set; }
    public bool ApplyRootMotion { get; set; }
    public float Speed { get; set; }
    public void Rebind() => throw null!;
    public void Update(float dt) => throw null!;
    public Transform? GetBone(HumanBone bone) => throw null!;
    public float LeftFeetBottomHeight => throw null!;
    public float RightFeetBottomHeight => throw null!;
    public AnimatorController? Controller { get; set; }
    public bool HasState(int layer, int nameHash) => throw null!;
    public void Play(string state, int layer = -1, float normalizedTime = float.NegativeInfinity) => throw null!;
    public void CrossFade(string state, float fade, int layer = -1) => throw null!;
    public void StopPlayback() => throw null!;
    public StateInfo GetCurrentState(int layer) => throw null!;
    public Vector3 BodyPosition { get; set; }
    public Vector3 GetIKPosition(LimbGoal g) => throw null!;
    public Quaternion GetIKRotation(LimbGoal g) => throw null!;
    public void SetIKPosition(LimbGoal g, Vector3 p) => throw null!;
    public void SetIKRotation(LimbGoal g, Quaternion q) => throw null!;
    public void SetIKPositionWeight(LimbGoal g, float w) => throw null!;
    public void SetIKRotationWeight(LimbGoal g, float w) => throw null!;
    public void SetLookAtPosition(Vector3 p) => throw null!;
    public void SetLookAtWeight(float weight, float body, float head, float eyes, float clamp) => throw null!;
    public StreamTransform BindStream(Transform t) => throw null!;
    public SceneTransform BindScene(Transform t) => throw null!;
}
