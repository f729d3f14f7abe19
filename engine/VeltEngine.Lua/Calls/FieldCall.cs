/*
 * Starts with reflection and counts its uses, so that only fields in frequent use pay for
 * compiling an accessor.
 */
using System.Linq.Expressions;
using System.Reflection;

namespace VeltEngine.Lua;

/// <summary>Reads or writes a field. What scripts use often gets compiled code in place of reflection.</summary>
sealed class FieldCall(FieldInfo field, bool isRead) : Invoker
{
    const int Often = 64;

    int uses;
    Invoker? compiled;

    public override int Invoke(LuaStack stack)
    {
        if (compiled != null)
            return compiled.Invoke(stack);
        // The 64th use compiles but still runs by reflection; the 65th is the first to run
        // compiled. Fields of structs are left out, since the lambda would take the struct by
        // value and write to a copy.
        if (++uses >= Often && !field.DeclaringType!.IsValueType)
            compiled = Compile();
        var self = field.IsStatic ? null : stack.ReadSelf(field.DeclaringType!);
        if (isRead)
        {
            stack.PushObject(field.GetValue(self));
            return 1;
        }
        // The object takes slot 1 of an instance field and moves the value to slot 2.
        field.SetValue(self, Converter.Of(field.FieldType).Read(stack, field.IsStatic ? 1 : 2));
        return 0;
    }

    Invoker Compile()
    {
        var self = Expression.Parameter(field.DeclaringType!);
        var value = Expression.Parameter(field.FieldType);
        Expression access = Expression.Field(field.IsStatic ? null : self, field);
        // An assignment has a value; the void block drops it, so the lambda becomes an Action and
        // pushes no result.
        if (!isRead)
            access = Expression.Block(typeof(void), Expression.Assign(access, value));
        ParameterExpression[] parameters = (field.IsStatic, isRead) switch
        {
            (true, true) => [],
            (true, false) => [value],
            (false, true) => [self],
            (false, false) => [self, value],
        };
        return InvokerTypes.Create(Expression.Lambda(access, parameters).Compile(), Name, HasSelf);
    }
}
