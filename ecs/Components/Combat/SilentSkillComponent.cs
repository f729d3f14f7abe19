/*
 * Exposes one int through IAttrComponent, which is why Value is a property.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct SilentSkillComponent : IAttrComponent<int>
{
    public int Value { get; set; }
}
