/*
 * Copies the glide speeds and the angle from AttrGlideComponent to LocalAttrGlideComponent, for a
 * PlayerEnt only at creation, so that later changes do not overwrite its local values.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Other characters glide as the server says, the player as he steers.</summary>
partial class AttrGlideComponentConverter
{
    protected override void OnAttrCreate(ZPureEntity entity) => WriteToLocal(entity);

    protected override void OnAttrChange(ZPureEntity entity)
    {
        if (entity is not PlayerEnt)
            WriteToLocal(entity);
    }

    public static void WriteToLocal(ZPureEntity entity)
    {
        ref readonly var glide = ref entity.PureComponents.Get<AttrGlideComponent>();
        // The writer is disposed when the method ends, after the three values are set.
        using var writer = AttrComponentUtil.GetWriter<LocalAttrGlideComponent>(entity);
        (writer.Value.VelocityH, writer.Value.VelocityV, writer.Value.RotAngle) = (glide.VelocityH, glide.VelocityV, glide.RotAngle);
    }
}
