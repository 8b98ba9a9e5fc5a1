using System.Reflection;
using System.Reflection.Emit;

namespace Grimsquad.Tests;

/// <summary>
/// Checks in the compiled code that nothing changes the profile without saving it: each method that changes a part of it has to get it
/// from one of the methods that see to the save.
/// </summary>
public sealed class ProfileChangesTests
{
    /// <summary>How the names of the methods begin that return the profile, or a part of it, for a change.</summary>
    private const string Door = nameof(ProfileStore.Edit);

    /// <summary>Methods that change a list or a dictionary.</summary>
    private static readonly HashSet<string> Changes =
    [
        "Add", "AddRange", "Insert", "Remove", "RemoveAt", "RemoveAll", "Clear", "set_Item",
        nameof(SavedLists.AddItem), nameof(SavedLists.AddOnce), nameof(SavedLists.Increase), nameof(SavedLists.GrowTo),
    ];

    /// <summary>The profile and the records in it.</summary>
    private static readonly HashSet<Type> Records = [typeof(PlayerData), .. FindRecords(typeof(PlayerData))];

    [Fact]
    public void OnlyEditedProfilesAreChanged()
    {
        var faults = from type in typeof(GameData).Assembly.GetTypes()
                     where !Records.Contains(CompiledCode.Outermost(type)) && type != typeof(ProfileStore) && type != typeof(SavedLists)
                     from method in CompiledCode.Read(type).GroupBy(static part => part.method)
                     let fault = FindFault(method.Key, [.. method.Select(static part => (part.instruction, part.operand))])
                     where fault != null
                     select $"{type.FullName}.{method.Key.Name} changes {fault}";
        Assert.Empty(faults);
    }

    private static string? FindFault(MethodBase method, (OpCode instruction, int operand)[] code)
    {
        HashSet<Type> made = [];
        List<FieldInfo> lists = [];
        string? fault = null;
        foreach (var (instruction, operand) in code)
        {
            if (instruction.Name!.StartsWith("stelem.i", StringComparison.Ordinal)) // numbers and enums
                fault ??= lists.Find(static read => read.FieldType.IsArray)?.Name;
            if (instruction.OperandType is not (OperandType.InlineField or OperandType.InlineMethod))
                continue;
            var member = method.Module.ResolveMember(operand, method.DeclaringType!.GetGenericArguments(),
                method.IsGenericMethod ? method.GetGenericArguments() : null)!;
            if (member.Name.StartsWith(Door, StringComparison.Ordinal))
                return null;
            if (instruction == OpCodes.Newobj)
                made.Add(member.DeclaringType!);
            else if (member is FieldInfo field && IsOfProfile(field))
            {
                if (instruction == OpCodes.Stfld && !made.Contains(field.DeclaringType!))
                    fault ??= field.Name;
                else if (instruction == OpCodes.Ldfld && (field.FieldType.IsGenericType || field.FieldType.IsArray))
                    lists.Add(field);
            }
            else if (member is MethodInfo called && Changes.Contains(called.Name))
            {
                var list = called.IsStatic ? called.GetParameters().FirstOrDefault()?.ParameterType : called.DeclaringType;
                fault ??= lists.Find(read => read.FieldType == list)?.Name;
            }
        }
        return fault;
    }

    private static bool IsOfProfile(FieldInfo field) =>
        Records.Contains(field.DeclaringType!.IsGenericType ? field.DeclaringType.GetGenericTypeDefinition() : field.DeclaringType);

    private static IEnumerable<Type> FindRecords(Type record) =>
        from field in record.GetFields()
        from type in field.FieldType.GetGenericArguments().Append(field.FieldType)
        where type.IsClass && type.Namespace == record.Namespace
        from found in FindRecords(type).Append(type.IsGenericType ? type.GetGenericTypeDefinition() : type)
        select found;
}
