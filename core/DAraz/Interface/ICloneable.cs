namespace DAraz.Interface;

public interface ICloneable<out T>
{
    T Clone();
}
