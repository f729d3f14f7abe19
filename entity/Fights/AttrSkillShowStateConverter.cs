/*
 * Hands the component's current value to SetSkillShowState on each OnAttrChange call.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

partial class AttrSkillShowStateConverter
{
    protected override void OnAttrChange(ZPureEntity entity) => entity.SetSkillShowState(entity.PureComponents.Get<AttrSkillShowStateComponent>().Value);
}
