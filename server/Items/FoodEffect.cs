namespace VexorServer.Items;

/// <summary>As the table numbers them.</summary>
enum FoodEffect
{
    Heals = 1,
    Energy = 2,
    Buff = 3,
}
