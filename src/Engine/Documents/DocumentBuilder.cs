/*
 * Turns a parsed document into detached scene objects or one data asset, and gathers the problems
 * found on the way. Build walks the root element; AddContent, CreateObject and Include call one
 * another down the tree, making objects and components and queueing component elements and
 * amendments. Amend then works off its queue, which can add to the component queue, and only after
 * that are the components' fields filled and, if nothing went wrong, the required ones checked.
 * Each nested document gets its own scope from Enter, which holds its parameters. Queues, roots
 * and the piece count are never cleared, so an instance serves one build.
 */
using System.Xml.Linq;

namespace Engine.Documents;

/// <summary>Builds one document: first all objects and components, then their fields, so that a reference may point anywhere.</summary>
internal sealed class DocumentBuilder
{
    // A few small templates that each place the next one twice would otherwise fill the memory.
    private const int MostPieces = 100_000;
    /// <summary>
    /// Bounds recursion that the piece count misses: where the root object of each template is
    /// itself placed "from" the next, CreateObject calls itself through Enter without passing
    /// AddContent.
    /// </summary>
    private const int MostDocumentsDeep = 32;

    /// <summary>
    /// Used twice: SetAttributes applies these, and Enter lets them pass where a template is
    /// placed, since they are meant for the object and not for a parameter. Names match by exact
    /// case.
    /// </summary>
    private static readonly Dictionary<string, Action<SceneObject, string>> ObjectAttributes = new()
    {
        ["name"] = (item, text) => item.Name = text,
        ["tag"] = (item, text) => item.Tag = text,
        ["layer"] = (item, text) => SetLayer(item, Layers.Parse(text)),
        ["active"] = (item, text) => item.ActiveSelf = ValueText.Parse<bool>(text),
        ["position"] = (item, text) => item.Placement.LocalPosition = ValueText.Parse<Vector3>(text),
        ["rotation"] = (item, text) => item.Placement.LocalRotation = ValueText.Parse<Quaternion>(text),
        ["scale"] = (item, text) => item.Placement.LocalScale = ValueText.Parse<Vector3>(text),
    };

    private readonly BuildRecord _record = new();
    private readonly List<SceneObject> _roots = [];
    /// <summary>
    /// Each element keeps the scope it was written in, for that document's parameters. A component
    /// may be queued more than once: the template's element comes first, then that of the place
    /// using it, so the outer values are filled on top.
    /// </summary>
    private readonly List<(Component Component, XElement Element, DocumentScope Scope)> _unfilled = [];
    private readonly List<(XElement Element, DocumentScope Scope)> _amendments = [];
    /// <summary>
    /// Counts the child elements AddContent goes through, whatever they are, and the objects of
    /// models. It never falls, so once it is past MostPieces, later containers stop at their first
    /// child too.
    /// </summary>
    private int _pieces;

    public DocumentCheck Build(Document document)
    {
        var scope = new DocumentScope(document, ParametersOf(document), null);
        DataAsset? asset = null;
        // A fragment has no case here: checked alone, it gives no roots and no asset.
        switch (document.Kind)
        {
            case DocumentKind.Scene:
                AddContent(document.Root, null, scope);
                break;
            case DocumentKind.Template:
                // An empty object holds index 0 first, because Document.Build returns Roots[0]
                // even when CreateObject fails and never replaces it.
                _roots.Add(SceneObject.Detached(document.Name));
                _record.Attempt(scope, document.Root, () => _roots[0] = CreateObject(RootOf(document), null, scope));
                break;
            case DocumentKind.Asset:
                _record.Attempt(scope, document.Root, () => asset = BuildAsset(document, scope));
                break;
        }

        // Must come before the names and the filling: amendments can rename or add objects and can
        // put more components into _unfilled.
        Amend();
        var names = new ObjectNames(_roots);
        foreach (var (component, element, itsScope) in _unfilled)
        {
            new FieldReader(_record, itsScope, names, component.Owner).Fill(component, element);
        }

        // A field that failed is empty too, and has been named already.
        if (_record.Problems.Count == 0)
        {
            ReportEmptyRequiredFields();
        }

        return new DocumentCheck(_record.Problems, _roots, asset, _record.Used) { Places = _record.Places };
    }

    /// <summary>
    /// The values are the defaults, used as they stand when the document is built on its own. An
    /// asset's root attributes are its data, so it has no parameters. Enter overwrites entries, so
    /// it needs the new dictionary that each call makes.
    /// </summary>
    private static Dictionary<string, string> ParametersOf(Document document) =>
        document.Kind == DocumentKind.Asset
            ? []
            : document.Root.Attributes().ToDictionary(attribute => attribute.Name.LocalName, attribute => attribute.Value);

    private static XElement RootOf(Document template) => template.Root.Elements().ToArray() is [{ Name.LocalName: "object" } root]
        ? root
        : throw new FormatException($"{template.File} must hold exactly one <object>.");

    // What has no layer of its own follows the object above it.
    private static void SetLayer(SceneObject item, int layer)
    {
        // Kept apart because the walk changes the item's own layer as well. With layers 0 above 0
        // and 5, setting 3 gives 3 above 3 and 5; an object on 0 beneath the 5 becomes 3 too, as
        // only the number is compared.
        var former = item.Layer;
        if (former == layer)
        {
            return;
        }

        foreach (var below in item.Walk(inactive: true).Where(below => below.Layer == former))
        {
            below.Layer = layer;
        }
    }

    // After all else is built, so that a fragment may amend what a later one brings.
    private void Amend()
    {
        if (_amendments is [] || _roots is [])
        {
            return;
        }

        var names = new ObjectNames(_roots);
        // By index, since AddContent may append to this list when an amendment holds or includes
        // another; a foreach would throw then.
        for (var i = 0; i < _amendments.Count; i++)
        {
            var (element, scope) = _amendments[i];
            _record.Attempt(scope, element, () =>
            {
                var name = scope.Attribute(element, "object") ?? throw new FormatException("An <amend> names its object: object=\"Name\".");
                var item = names.Find(name, _roots[0]);
                // Not done through Change, which would move the object's entry in Places from
                // where it was written to the amendment.
                SetAttributes(item, element, scope, known: "object");
                AddContent(element, item, scope);
            });
        }
    }

    private void Include(XElement element, SceneObject? item, DocumentScope scope)
    {
        // With both attributes present the folder wins, and "src" is then treated as a parameter,
        // which Enter reports if the fragment declares none of that name.
        if (scope.Attribute(element, "folder") is not { } folder)
        {
            var fragment = (Document)_record.Load(scope.Attribute(element, "src") ?? "", typeof(Document));
            AddContent(fragment.Root, item, Enter(fragment, element, scope, "src"));
            return;
        }

        foreach (var fragment in FragmentsOf(folder, element, scope))
        {
            AddContent(fragment.Root, item, Enter(fragment, element, scope, "folder"));
        }
    }

    /// <summary>By their own order, then by address. One that can't be read is reported and left out.</summary>
    private List<Document> FragmentsOf(string folder, XElement element, DocumentScope scope)
    {
        var addresses = Assets.DocumentsIn(folder);
        if (addresses is [])
        {
            throw new FormatException($"There are no documents in the folder \"{folder}\".");
        }

        var fragments = new List<(Document Fragment, int Order)>();
        foreach (var address in addresses)
        {
            _record.Attempt(scope, element, () =>
            {
                var fragment = (Document)_record.Load(address, typeof(Document));
                if (fragment.Order is { } order)
                {
                    fragments.Add((fragment, order));
                }
                else
                {
                    // The scope is switched to the fragment, so that the problem is placed in its
                    // file and not in the including one.
                    _record.Report(scope with { Document = fragment }, fragment.Root, "Say where it stands: <fragment order=\"100\">.");
                }
            });
        }

        // OrderBy is stable, so equal orders keep the sequence of the addresses: 20, 10, 20
        // becomes 10, first 20, second 20. List.Sort would not promise that.
        return [.. fragments.OrderBy(entry => entry.Order).Select(entry => entry.Fragment)];
    }

    /// <summary>
    /// Looks up the required members of whatever has an entry in Places. Only null counts as empty:
    /// a number left at 0 or a text of no length passes.
    /// </summary>
    private void ReportEmptyRequiredFields()
    {
        foreach (var (written, (file, line)) in _record.Places)
        {
            foreach (var member in AuthoredShape.Of(written.GetType()).Required)
            {
                if (member.Get(written) is null)
                {
                    _record.Problems.Add(new DocumentProblem(file, line, $"{written.GetType().Name} needs its field \"{member.Name}\"."));
                }
            }
        }
    }

    private DataAsset BuildAsset(Document document, DocumentScope scope)
    {
        var typeName = scope.Attribute(document.Root, "type") ?? throw new FormatException("An <asset> needs a type.");
        var type = TypeRegistry.FindOnly(typeName, typeof(DataAsset))
            ?? throw new FormatException($"There is no data asset type \"{typeName}\".");
        // A fresh instance even if the document has a living asset already. BuiltAsset keeps that
        // earlier one, so checking the document again doesn't refill what others hold.
        var asset = (DataAsset)AuthoredShape.Of(type).Create();
        asset.Name = document.Name;
        asset.Address = document.Address;
        asset.Origin = document;

        // Known to its document before it is filled, so that two assets may refer to each other.
        document.BuiltAsset = document.BuiltAsset.Alive() ?? asset;
        // Filled at once, not queued, so that OnLoaded finds the fields set. There are no scene
        // objects around an asset, hence the empty names and the missing owner.
        new FieldReader(_record, scope, new ObjectNames([]), null).Fill(asset, document.Root, except: "type");
        asset.OnLoaded();
        return asset;
    }

    /// <summary>
    /// A template's object is finished by the inner call, with its own attributes and content,
    /// before Change applies those of the placing element, which therefore override it.
    /// </summary>
    private SceneObject CreateObject(XElement element, SceneObject? parent, DocumentScope scope)
    {
        var source = scope.Attribute(element, "from") is { } address ? _record.Load(address, typeof(Asset)) : null;
        SceneObject item;
        if (source is Document { Kind: DocumentKind.Template } template)
        {
            // The parent is handed down, so the innermost call, which makes the object, attaches
            // it; attaching here again is not needed.
            item = CreateObject(RootOf(template), parent, Enter(template, element, scope, "from"));
        }
        else
        {
            // A Document is an IObjectSource too, so the second arm must exclude it; otherwise a
            // scene or fragment would get as far as Build instead of this message.
            item = source switch
            {
                null => SceneObject.Detached(scope.Document.Name),
                IObjectSource model and not Document => model.Build(),
                _ => throw new FormatException($"\"{source.Name}\" is neither a template nor a model."),
            };
            // A plain object was counted with its element, but a model brings many objects for one
            // element.
            _pieces += source is null ? 0 : item.Walk(inactive: true).Count();
            if (parent != null)
            {
                item.Placement.SetParent(parent.Placement);
                SetLayer(item, parent.Layer);
            }
        }

        // For a template, unknown attributes were already reported by Enter, so null keeps them
        // from being reported twice.
        Change(item, element, scope, known: source is Document ? null : "from");
        return item;
    }

    private DocumentScope Enter(Document inner, XElement use, DocumentScope scope, string addressAttribute)
    {
        if (scope.IsInside(inner))
        {
            throw new FormatException($"{inner.File} is placed inside itself.");
        }

        if (scope.Depth >= MostDocumentsDeep)
        {
            throw new FormatException($"{inner.File} is placed more than {MostDocumentsDeep} documents deep.");
        }

        var parameters = ParametersOf(inner);
        foreach (var attribute in use.Attributes())
        {
            var name = attribute.Name.LocalName;
            if (parameters.ContainsKey(name))
            {
                // Expanded in the outer scope, where the value was written: if "big" is 3 there,
                // size="{big}" gives the inner document a size of "3". A name that is both a
                // parameter and an object attribute serves as both.
                parameters[name] = scope.Expand(attribute.Value);
            }
            else if (name != addressAttribute && !(inner.Kind == DocumentKind.Template && ObjectAttributes.ContainsKey(name)))
            {
                _record.Report(scope, attribute, $"{inner.File} has no parameter \"{name}\".");
            }
        }

        return new DocumentScope(inner, parameters, scope);
    }

    private void Change(SceneObject item, XElement element, DocumentScope scope, string? known)
    {
        // With a template the inner call writes this first and the placing element replaces it, so
        // problems point to the outermost place.
        _record.Places[item] = scope.PlaceOf(element);
        // Before the content, because children take the parent's layer when made. Set afterwards,
        // it would also drag along a child that was expressly given the former layer.
        SetAttributes(item, element, scope, known);
        AddContent(element, item, scope);
    }

    /// <param name="known">The one other attribute that may stand there. None: any may, since they are a template's parameters.</param>
    private void SetAttributes(SceneObject item, XElement element, DocumentScope scope, string? known)
    {
        foreach (var attribute in element.Attributes())
        {
            if (ObjectAttributes.TryGetValue(attribute.Name.LocalName, out var set))
            {
                // A part's name only finds it.
                if (element.Name != "part" || attribute.Name != "name")
                {
                    _record.Attempt(scope, attribute, () => set(item, scope.Expand(attribute.Value)));
                }
            }
            else if (known is not null && attribute.Name != known)
            {
                _record.Report(scope, attribute, $"An object has no attribute \"{attribute.Name}\".");
            }
        }
    }

    private void AddContent(XElement container, SceneObject? item, DocumentScope scope)
    {
        // Components already matched in this container. If a template brings one of a type and the
        // placing element writes two, the first fills the existing one and the second adds
        // another.
        var written = new HashSet<Component>();
        foreach (var element in container.Elements())
        {
            if (++_pieces > MostPieces)
            {
                _record.Report(scope, container, $"The document makes more than {MostPieces} objects and components.");
                return;
            }

            _record.Attempt(scope, element, () =>
            {
                switch (element.Name.LocalName)
                {
                    case "object" when item == null:
                        _roots.Add(CreateObject(element, null, scope));
                        break;
                    case "object":
                        CreateObject(element, item, scope);
                        break;
                    case "include":
                        Include(element, item, scope);
                        break;
                    case "amend":
                        // The surrounding object is not kept: only the "object" attribute decides
                        // what is amended.
                        _amendments.Add((element, scope));
                        break;
                    // Stands after the elements allowed without an object and before those that
                    // need one, so the cases below can rely on item.
                    case var name when item == null:
                        throw new FormatException($"<{name}> must stand inside an <object>.");
                    case "part":
                        var path = scope.Attribute(element, "name") ?? "";
                        var part = item.Placement.FindBelow(path).Alive()
                            ?? throw new FormatException($"\"{item.Name}\" has no part \"{path}\".");
                        Change(part.Owner, element, scope, known: "name");
                        break;
                    default:
                        AddComponent(item, element, scope, written);
                        break;
                }
            });
        }
    }

    // A component that the object already has, from its template or as another's need, is filled further instead of doubled.
    private void AddComponent(SceneObject item, XElement element, DocumentScope scope, HashSet<Component> written)
    {
        var name = element.Name.LocalName;
        if (TypeRegistry.FindOnly(name, typeof(Component)) is not { IsAbstract: false } type)
        {
            // Added before the throw, so that the object keeps a trace of the unknown name
            // although the element fails. An abstract type is treated the same way.
            item.Add<MissingComponent>().TypeName = name;
            throw new FormatException($"There is no component \"{name}\".");
        }

        // Compares the exact type, so a derived component is not taken for its base.
        var component = item.Components.FirstOrDefault(other => other.GetType() == type && !written.Contains(other)).Alive()
            ?? item.Add(type);
        written.Add(component);
        _unfilled.Add((component, element, scope));
    }
}
