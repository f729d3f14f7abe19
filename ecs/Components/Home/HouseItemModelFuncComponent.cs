/*
 * Holds what the model of a house item shows of its function, such as farmland state, plant
 * colour, lamplight and material path.
 */
using Orvex.ZGame.Pure;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame.Home;

[NotifyChanged]
public struct HouseItemModelFuncComponent
{
    public EFarmlandState FarmlandState;
    public Color PlantColor;
    public EHomelandLamplightState LamplightState;
    public string? MaterialPath;
    public long EntityUuid;
    public bool IsPlantModel;
}
