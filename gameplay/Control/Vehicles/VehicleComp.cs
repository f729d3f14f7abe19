/*
 * Keeps a vehicle's passengers in a pooled list, rented in OnPreCreate and given back in
 * OnDestroy; before and after that PassengerList is null.
 */
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Who sits on a vehicle.</summary>
public sealed class VehicleComp : ZComponent
{
    public ZList<PassengerInfo> PassengerList { get; private set; } = null!;

    public override void OnPreCreate() => PassengerList = ZList<PassengerInfo>.Rent(8);

    public override void OnDestroy()
    {
        PassengerList.Recycle();
        PassengerList = null!;
    }
}
