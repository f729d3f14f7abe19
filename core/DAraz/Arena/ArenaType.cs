namespace DAraz.Pool;

public enum ArenaType
{
    Scene = 0,
}
