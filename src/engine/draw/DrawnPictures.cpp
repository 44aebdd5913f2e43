#include "engine/draw/DrawnPictures.h"

#include "engine/draw/AtlasPicture.h"
#include "engine/draw/Painters.h"
#include "engine/resources/Resources.h"
#include "engine/resources/TextLines.h"
#include "engine/values/NameMap.h"

namespace {

constexpr float kPropPixels = 100 * kShapeUnit; // sprites have 100 pixels to a world unit

struct Folder {
    std::string_view name;
    std::vector<std::string_view> files;
    PaintStyle style;
    bool isTinted; // white, with its brightness as opacity
};
const Folder kFolders[] = {
    {"icon/", {"icons"}, {.pixelsPerUnit = 4, .area = {-16, -16, 32, 32}}, true},
    {"prop/", {"figures/scenery", "effects"}, {.pixelsPerUnit = kPropPixels, .outline = 1.7f}, false},
    {"Images/", {"images"}, {.pixelsPerUnit = 4, .outline = 1.2f}, false},
    {"Prefabs/GamePlay/Characters/Heroes/", {"skills"}, {.pixelsPerUnit = 3, .outline = 1.5f}, false},
};

struct Drawing {
    std::vector<Shape> shapes;
    std::optional<DrawnPictures::Drawn> drawn;
};
struct Book {
    Palette palette{{"white", Color{}}};
    NameMap<Drawing> drawings;
};

// "like icons shield gold 10 0 .5": the shapes of a drawing in another file; perhaps all in one colour ("own" keeps
// theirs), at another place and smaller.
void AddShapesLike(const TextLine& like, std::vector<Shape>& shapes) {
    bool isWanted = false;
    const std::size_t before = shapes.size();
    for (const TextLine& line : TextLine::Read(like[1], Resources::ReadText(like[1]).value_or(""))) {
        if (!Shape::IsShape(line[0])) {
            if (line[0] != "point") isWanted = line.Count() > 1 && line[1] == like[2];
            continue;
        }
        if (!isWanted) continue;
        Shape& shape = shapes.emplace_back(Shape::Parse(line.Words()));
        if (like.Count() > 3 && like[3] != "own" && shape.color != "none") shape.color = like[3];
        if (like.Count() <= 4) continue;
        shape.Stretch({like.Number(6), like.Number(6)});
        shape.Move(like.Point(4));
    }
    if (shapes.size() == before) throw std::invalid_argument(like[1] + " has no '" + like[2] + "'");
}

constexpr int kRanks = 5;

// A drawing that is being read, and the number that stands for stars in its lines.
struct OpenDrawing {
    Drawing* drawing;
    int rank;
};

std::vector<OpenDrawing> Begin(const TextLine& header, Book& book) {
    if (header[1].find('*') == std::string::npos) return {{&book.drawings[header[1]], 0}};
    std::vector<OpenDrawing> ranks;
    for (int rank = 1; rank <= kRanks; rank++) ranks.push_back({&book.drawings[header.Of(rank)[1]], rank});
    return ranks;
}

// "3 oval ..." belongs to the drawings from the third on.
void AddPart(const TextLine& line, const OpenDrawing& open) {
    std::vector<Shape>& shapes = open.drawing->shapes;
    const TextLine own = open.rank > 0 ? line.Of(open.rank) : line;
    if (own[0] == "like") return AddShapesLike(own, shapes);
    const bool isLater = own.IsNumber(0);
    if (isLater && own.Number(0) > open.rank) return;
    shapes.push_back(Shape::Parse({own.Words().begin() + isLater, own.Words().end()}));
}

void ReadFile(std::string_view file, Book& book) {
    std::vector<OpenDrawing> open;
    bool isHead = true; // colours before a file's first drawing are everybody's
    for (const TextLine& line : TextLine::Read(file, Resources::ReadText(file).value_or("")))
        line.Guard([&] {
            if (!open.empty() && (Shape::IsShape(line[0]) || line[0] == "like" || line.IsNumber(0))) {
                for (const OpenDrawing& one : open) AddPart(line, one);
                return;
            }
            open.clear();
            if (line[0] == "pic") open = Begin(line, book);
            isHead &= open.empty();
            if (line[0] == "colour" && isHead)
                for (std::size_t i = 1; i < line.Count(); i += 2) book.palette[line[i]] = FindColor(line[i + 1], {});
        });
}

void ReadFileOrFolder(std::string_view path, Book& book) {
    if (Resources::Exists(path)) ReadFile(path, book);
    for (const std::string& file : Resources::List(path)) ReadFile(file, book);
}

Pixels BrightnessAsOpacity(Pixels pixels) {
    for (std::uint32_t& p : pixels.argb) p = ((p >> 24) * (p >> 8 & 255) / 255) << 24 | 0xffffff;
    return pixels;
}

// What levels tint and put into the distance: all white, and without a line around it.
bool IsSilhouette(const std::vector<Shape>& shapes) {
    return std::all_of(shapes.begin(), shapes.end(),
                       [](const Shape& s) { return s.color == "white!" || s.color == "none"; });
}

DrawnPictures::Drawn PaintDrawing(const Drawing& drawing, const Book& book, const Folder& folder) {
    PaintStyle style = folder.style;
    if (IsSilhouette(drawing.shapes)) style.outline = 0;
    const PaintingPlan plan = PlanPainting(drawing.shapes, book.palette, style);
    if (drawing.shapes.empty()) return {};
    const auto paint = [&drawing, &book, &folder, style] { // books stay
        if (!folder.isTinted) return PaintJob::Layers(PaintWithOutline(drawing.shapes, book.palette, style));
        return PaintJob::Layers(BrightnessAsOpacity(Paint(drawing.shapes, book.palette, style).fill));
    };
    return {std::make_shared<AtlasPicture>(plan.pixels, std::make_shared<Recipe>(paint)), plan.area};
}

// A mistake in a drawing costs its picture, not the screen that shows it.
DrawnPictures::Drawn TryToPaint(std::string_view path, const Drawing& drawing, const Book& book, const Folder& folder) {
    try {
        return PaintDrawing(drawing, book, folder);
    } catch (const std::invalid_argument& mistake) {
        Log::Error(std::string(path) + ": " + mistake.what());
        return {};
    }
}

Book& BookOf(const Folder& folder) {
    static std::map<std::string_view, Book> books;
    Book& book = books[folder.name];
    if (book.drawings.empty())
        for (const std::string_view file : folder.files) ReadFileOrFolder(file, book);
    return book;
}

}

const DrawnPictures::Drawn* DrawnPictures::Find(std::string_view path) {
    for (const Folder& folder : kFolders) {
        if (!path.starts_with(folder.name)) continue;
        Book& book = BookOf(folder);
        const auto found = book.drawings.find(path.substr(folder.name.size()));
        if (found == book.drawings.end()) return nullptr;
        Drawing& drawing = found->second;
        if (!drawing.drawn) drawing.drawn = TryToPaint(path, drawing, book, folder);
        return drawing.drawn->picture ? &*drawing.drawn : nullptr;
    }
    return nullptr;
}
