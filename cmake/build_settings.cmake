# Each member of `build_settings` gets a cache variable, LUMORA_ and its name, which is empty in the repository:
#     cmake -DLUMORA_IP_WEB_CONFIG=hall.example.org ...
function(lumora_build_settings header source)
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${header})
    file(READ ${header} text)
    string(REGEX MATCHALL "\n    (std::string|bool|int) [A-Za-z0-9_]+" members "${text}")

    set(rows)
    foreach(member IN LISTS members)
        string(REGEX MATCH "[A-Za-z0-9_]+$" name "${member}")
        set(LUMORA_${name} "" CACHE STRING "The setting ${name} of this build")
        string(APPEND rows "{\"${name}\", &build_settings::${name}, R\"value(${LUMORA_${name}})value\"},\n")
    endforeach()

    set(folder ${CMAKE_CURRENT_BINARY_DIR}/generated)
    file(GENERATE OUTPUT ${folder}/build_settings.inc CONTENT "${rows}")
    set_source_files_properties(${source} PROPERTIES INCLUDE_DIRECTORIES ${folder})
endfunction()
