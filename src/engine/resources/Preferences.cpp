/*
 * Keeps text values by key in memory and mirrors them in preferences.txt in the persistent folder.
 * The public functions go through TheStore, which loads the file when it is first needed; numbers
 * are kept as text. Three flags in the Store steer the writes: whether the file was read, whether
 * it lags behind the values, and whether the last attempt failed. Nothing here locks, so calls
 * from several threads need a lock outside.
 */
#include "engine/resources/Preferences.h"

#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "engine/values/Number.h"

namespace {

using Values = std::map<std::string, std::string, std::less<>>;

// Keeps a value on one line and its key free of real tabs: a newline becomes a backslash and "n",
// a tab a backslash and "t", and a backslash is doubled.
std::string Escape(std::string_view text) {
    std::string escaped;
    for (char c : text) {
        if (c == '\\' || c == '\n' || c == '\t') escaped += '\\';
        escaped += c == '\n' ? 'n' : c == '\t' ? 't' : c;
    }
    return escaped;
}
std::string Unescape(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); i++) {
        // A lone backslash at the very end has nothing to escape and stays as it is.
        const bool isEscaped = text[i] == '\\' && i + 1 < text.size();
        if (isEscaped) i++;
        plain += isEscaped && text[i] == 'n' ? '\n' : isEscaped && text[i] == 't' ? '\t' : text[i];
    }
    return plain;
}

// One line a value: the key, a tab, the value.
class Store {
public:
    explicit Store(std::string file) : m_File(std::move(file)) { TryToLoad(); }
    ~Store() {
        std::error_code ignored;
        // Files::Write would make the folder again, so a folder that was deleted in the meantime
        // stays deleted.
        if (m_IsBehind && std::filesystem::exists(std::filesystem::path(m_File).parent_path(), ignored)) TryToSave();
    }
    const std::string& File() const { return m_File; }
    const std::string* Find(std::string_view key) const {
        const auto found = m_Values.find(key);
        return found == m_Values.end() ? nullptr : &found->second;
    }
    void Set(std::string_view key, std::string value) {
        if (const std::string* old = Find(key); old && *old == value) return;
        SetUnhurried(key, std::move(value));
        TryToSave();
    }
    void SetUnhurried(std::string_view key, std::string value) {
        m_Values[std::string(key)] = std::move(value);
        m_IsBehind = true;
    }
    // Calls Save and not TryToSave, so that a failure reaches the caller; the value stays in
    // memory even then. The flush comes last because it needs the new file in place.
    void SetFlushed(std::string_view key, std::string value) {
        SetUnhurried(key, std::move(value));
        Save();
        Files::Flush(m_File);
    }
    bool CatchUp() {
        // The load comes first, since Save refuses to run without one.
        if (!m_IsLoaded) TryToLoad();
        if (m_HasFailed) TryToSave();
        return m_IsLoaded && !m_HasFailed;
    }
    void Delete(std::string_view key) {
        const auto found = m_Values.find(key);
        if (found == m_Values.end()) return;
        m_Values.erase(found);
        TryToSave();
    }
    void DeleteAll() {
        m_Values.clear();
        TryToSave();
    }

private:
    void TryToLoad() {
        try {
            // A missing file reads as empty and counts as loaded, so a first start can save. Only
            // a file that can't be read leaves m_IsLoaded false.
            std::istringstream lines(Files::Read(m_File).value_or(""));
            m_Values.clear();
            for (std::string line; std::getline(lines, line);)
                if (const auto tab = line.find('\t'); tab != std::string::npos)
                    m_Values[Unescape(line.substr(0, tab))] = Unescape(line.substr(tab + 1));
            m_IsLoaded = true;
            m_IsBehind = m_HasFailed = false;
        } catch (const std::exception& error) {
            // Warns at the first failure only, until a read or write succeeds again.
            if (!std::exchange(m_HasFailed, true))
                Log::Warning("The preferences can't be read: " + std::string(error.what()));
        }
    }
    void Save() {
        // Writing now would replace the unread file with the few values in memory.
        if (!m_IsLoaded) throw std::runtime_error(m_File + " can't be read, and won't be replaced");
        std::string lines;
        for (const auto& [key, value] : m_Values) lines += Escape(key) + '\t' + Escape(value) + '\n';
        m_IsBehind = m_HasFailed = true; // unless the write returns
        Files::Write(m_File, lines);
        m_IsBehind = m_HasFailed = false;
    }
    void TryToSave() {
        // Taken before Save, which sets the flag itself; otherwise the first failure would look
        // like an old one.
        const bool isKnown = m_HasFailed;
        try {
            Save();
        } catch (const std::exception& error) {
            if (!isKnown) Log::Warning("The preferences wait in memory: " + std::string(error.what()));
        }
    }

    std::string m_File;
    Values m_Values;
    bool m_IsLoaded = false;
    bool m_IsBehind = false;  // the file, of the values
    bool m_HasFailed = false; // the last read or write
};

Store& TheStore() {
    static std::optional<Store> store;
    const std::string file = Resources::PersistentFolder() + "/preferences.txt";
    // A changed persistent folder means another file. The old Store is destroyed here and writes
    // what it still holds back to its own file, so keep no reference or pointer into it across
    // calls.
    if (!store || store->File() != file) store.emplace(file);
    return *store;
}

template <class T>
T GetNumber(std::string_view key, T otherwise) {
    const std::string* text = TheStore().Find(key);
    // A missing key and text that isn't a number both give the fallback.
    return text ? ParseNumber<T>(*text).value_or(otherwise) : otherwise;
}
template <class T>
void SetNumber(std::string_view key, T value) {
    char text[32];
    // to_chars adds no closing zero, so the length comes from the end pointer it returns. 32
    // characters are enough for an int or the shortest form of a float.
    TheStore().Set(key, std::string(text, std::to_chars(text, std::end(text), value).ptr));
}

}

namespace Preferences {

bool Has(std::string_view key) { return TheStore().Find(key); }
int GetInt(std::string_view key, int otherwise) { return GetNumber(key, otherwise); }
float GetFloat(std::string_view key, float otherwise) { return GetNumber(key, otherwise); }
Text GetText(std::string_view key, Text otherwise) {
    const std::string* text = TheStore().Find(key);
    return text ? Text(*text) : std::move(otherwise);
}
void SetInt(std::string_view key, int value) { SetNumber(key, value); }
void SetFloat(std::string_view key, float value) { SetNumber(key, value); }
void SetText(std::string_view key, std::string_view value) { TheStore().Set(key, std::string(value)); }
void SetTextUnhurried(std::string_view key, std::string_view value) {
    TheStore().SetUnhurried(key, std::string(value));
}
void SetTextFlushed(std::string_view key, std::string_view value) { TheStore().SetFlushed(key, std::string(value)); }
bool CatchUp() { return TheStore().CatchUp(); }
void Delete(std::string_view key) { TheStore().Delete(key); }
void DeleteAll() { TheStore().DeleteAll(); }

}
