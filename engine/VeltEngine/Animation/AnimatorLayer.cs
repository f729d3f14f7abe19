/*
 * Settings and states of one layer; Animator copies the settings at each start.
 */
namespace VeltEngine;

[Serializable]
public sealed class AnimatorLayer
{
    public float Weight = 1;
    public bool IsAdditive;
    public BodyMask? Mask;
    public List<NamedClip> States = [];
}
