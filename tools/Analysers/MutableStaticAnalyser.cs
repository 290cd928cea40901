/*
 * Warns of static state in two ways under one id. CheckMembers looks at declarations and refuses
 * statics that can be assigned. CheckChange looks at calls, assignments and increments, follows
 * what they change outwards to its holder, and reports when that is a stored static member. The
 * two complement each other: assigning a static itself is left to the report at its declaration,
 * while changing what it holds is reported where the change happens.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Analysers;

/// <summary>
/// A static that changes outlives its session, and carries one game's state into the next. Refused are statics that can be
/// assigned, and changes to what a read-only one holds.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class MutableStaticAnalyser : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor MutableStatic = new(
        "GAME004",
        "GAME004",
        "'{0}' is static and changes, so it would outlive the session: keep it in Session.State<T>()",
        "Game",
        DiagnosticSeverity.Warning,
        isEnabledByDefault: true);

    // Not GetOrAdd: a cache of what never changes, such as the shape of a type, is the same for every session.
    private static readonly string[] ChangingVerbs =
    [
        "Add", "TryAdd", "Append", "Insert", "Remove", "TryRemove", "Clear", "Sort", "Reverse",
        "Enqueue", "Dequeue", "TryDequeue", "Push", "Pop", "TryPop", "UnionWith", "IntersectWith", "ExceptWith",
    ];

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(MutableStatic);

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        // Nested types arrive as symbols of their own, so CheckMembers needs to look only at
        // direct members.
        context.RegisterSymbolAction(CheckMembers, SymbolKind.NamedType);
        context.RegisterOperationAction(
            CheckChange,
            OperationKind.Invocation,
            OperationKind.SimpleAssignment,
            OperationKind.CompoundAssignment,
            OperationKind.CoalesceAssignment,
            OperationKind.Increment,
            OperationKind.Decrement);
    }

    private static void CheckMembers(SymbolAnalysisContext context)
    {
        foreach (var member in ((INamedTypeSymbol)context.Symbol).GetMembers())
        {
            // A static auto-property with a setter shows up through its backing field, and
            // AssociatedSymbol turns that into the property, whose name and place the reader
            // knows. An event counts only when the compiler makes its accessors, since then it
            // stores its handlers itself.
            var assignable = member switch
            {
                IFieldSymbol { IsStatic: true, IsReadOnly: false, IsConst: false } field => field.AssociatedSymbol ?? field,
                IEventSymbol { IsStatic: true, AddMethod.IsImplicitlyDeclared: true } => member,
                _ => null,
            };

            if (assignable is not null)
            {
                context.ReportDiagnostic(Diagnostic.Create(MutableStatic, assignable.Locations[0], assignable.Name));
            }
        }
    }

    private static void CheckChange(OperationAnalysisContext context)
    {
        // A changing call alters the object it is called on, but an assignment alters the holder
        // of its target: Limits.Current.Size = 3 changes what Limits.Current holds. For Limits.Max
        // = 3 with a static Max the holder is null, and nothing is reported here.
        var changed = context.Operation switch
        {
            IInvocationOperation call when Changes(call.TargetMethod) => call.Instance,
            IAssignmentOperation assignment => HolderOf(assignment.Target),
            IIncrementOrDecrementOperation step => HolderOf(step.Target),
            _ => null,
        };

        // A row of a static table is as lasting as the table.
        while (changed is IArrayElementReferenceOperation or IPropertyReferenceOperation { Property.IsIndexer: true })
        {
            // With a static array Grid, Grid[1][2] = 5 starts at Grid[1], and this step reaches
            // Grid. A null holder ends the loop.
            changed = HolderOf(changed);
        }

        // Filling a static in the static constructor is allowed, as that runs once and before the
        // type is used.
        if (changed is IMemberReferenceOperation { Member: { IsStatic: true } member } && IsStored(member)
            && context.ContainingSymbol is not IMethodSymbol { MethodKind: MethodKind.StaticConstructor })
        {
            context.ReportDiagnostic(Diagnostic.Create(MutableStatic, context.Operation.Syntax.GetLocation(), member.Name));
        }
    }

    /// <summary>
    /// Verbs match as prefixes, so Add covers AddRange and AddOrUpdate too. The namespace limits
    /// this to collections and text builders, and leaves a game's own Add methods alone.
    /// </summary>
    private static bool Changes(IMethodSymbol method) =>
        method.ContainingNamespace is { Name: "Generic" or "Concurrent" or "Text" }
        && ChangingVerbs.Any(verb => method.Name.StartsWith(verb, System.StringComparison.Ordinal));

    /// <summary>
    /// Goes one step outwards. A static member has no instance, so its holder is null.
    /// </summary>
    private static IOperation? HolderOf(IOperation target) => target switch
    {
        IArrayElementReferenceOperation element => element.ArrayReference,
        IMemberReferenceOperation member => member.Instance,
        _ => null,
    };

    // A property with a body is a front for the session's state.
    private static bool IsStored(ISymbol member) =>
        member is IFieldSymbol
        || member.ContainingType.GetMembers().OfType<IFieldSymbol>()
            .Any(field => SymbolEqualityComparer.Default.Equals(field.AssociatedSymbol, member));
}
