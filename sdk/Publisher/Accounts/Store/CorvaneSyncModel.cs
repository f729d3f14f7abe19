namespace COM.Corvane.PC;

sealed class CorvaneSyncModel
{
    public string? gRoleId;
}
